#include "engine/figure/figure_track.h"

#include "engine/base/log.h"

void FigureTrack::start(Shared<FigureEntry> entry, float mixSeconds) {
    before_ = mixSeconds > 0 ? entry_ : nullptr;
    entry_ = std::move(entry);
    mixSeconds_ = mixSeconds;
    mixed_ = 0;
}

void FigureTrack::advance(float seconds, const Callback<Text, Text>& onEvent) {
    mixed_ += seconds;
    if (mixed_ >= mixSeconds_) before_ = nullptr;
    const Shared<FigureEntry> entry = entry_;
    if (!entry || entry->isOver()) return;
    for (const AnimationEvent* event : entry->advance(seconds))
        if (entry == entry_) guarded([&] { onEvent(event->name, event->text); });
    if (entry == entry_ && entry->isOver()) guarded([&] { entry->onEnd(); });
}

static void add(const ClipRun& run, FigurePose& pose) {
    for (const MotionCurve& curve : run.clip->curves) pose[size_t(curve.value)] = curve.at(run.time);
}

void FigureTrack::addTo(FigurePose& pose) const {
    if (!entry_) return;
    FigurePose before = pose;
    add(*entry_, pose);
    if (!before_) return;
    add(*before_, before);
    for (size_t i = 0; i < pose.size(); i++) pose[i] = before[i] + (pose[i] - before[i]) * mixed_ / mixSeconds_;
}
