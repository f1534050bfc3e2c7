/*
 * Plays one entry and, during a mix, blends it with the one before. Only the new entry's time
 * runs; the old one stands still at the moment it was replaced.
 */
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
    // A handler may start something else or clear the track; this copy keeps the entry alive, and
    // the comparisons silence it once replaced.
    const Shared<FigureEntry> entry = entry_;
    if (!entry || entry->isOver()) return;
    for (const AnimationEvent* event : entry->advance(seconds))
        if (entry == entry_) guarded([&] { onEvent(event->name, event->text); });
    if (entry == entry_ && entry->isOver()) guarded([&] { entry->onEnd(); });
}

static void add(const FigureEntry& entry, std::vector<FigurePose>& poses) {
    for (size_t i = 0; i < entry.moved.size(); i++) {
        const MotionCurve& curve = entry.clip->curves[i];
        poses[entry.moved[i]][size_t(curve.value)] = curve.at(entry.time);
    }
}

void FigureTrack::addTo(std::vector<FigurePose>& poses) const {
    if (!entry_) return;
    if (!before_) return add(*entry_, poses);
    std::vector<FigurePose> before = poses;
    add(*before_, before);
    add(*entry_, poses);
    // Not by zero, as before_ is kept only for a positive mixSeconds_. After 0.05 of 0.2 seconds,
    // y from 6 to 0 is at 4.5.
    const float share = mixed_ / mixSeconds_;
    for (size_t i = 0; i < poses.size(); i++)
        for (size_t k = 0; k < poses[i].size(); k++) poses[i][k] = before[i][k] + (poses[i][k] - before[i][k]) * share;
}
