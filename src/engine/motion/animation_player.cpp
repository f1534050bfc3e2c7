/*
 * Runs one clip at a time and writes its curves to the objects they name. What play(), crossFade()
 * and queue() ask for goes through begin(), which starts the clip or, while the player is off,
 * keeps the wish in next_ until onEnabled(). Each onMotion() advances the run, applies the curves
 * and then runs the events passed. Both of these can call back into the player, so started_ tells
 * whether the run was stopped or replaced meanwhile.
 */
#include "engine/motion/animation_player.h"

#include "engine/base/log.h"
#include "engine/frame/game_clock.h"
#include "engine/motion/motion_target.h"
#include "engine/template/bind_operation.h"
#include "engine/text/text_tools.h"

DEFINE_COMPONENT(AnimationPlayer)

void AnimationPlayer::onEnabled() {
    if (!next_.empty())
        playNext();
    else if (playsWhenShown)
        play();
}

Shared<AnimationClip> AnimationPlayer::find(std::string_view name) const {
    if (name.empty()) return clip;
    if (const auto* const found = added_.find(name)) return *found;
    if (clip && clip->name == name) return clip;
    return clips.find([&](const Shared<AnimationClip>& c) { return c && c->name == name; });
}

void AnimationPlayer::play(std::string_view name, float from) {
    next_.clear();
    begin({name, 0, from});
}
void AnimationPlayer::crossFade(std::string_view name, float seconds) {
    next_.clear();
    begin({name, seconds});
}
void AnimationPlayer::queue(std::string_view name, float fadeSeconds) {
    if (isPlaying())
        next_.push_back({name, fadeSeconds});
    else
        begin({name, fadeSeconds});
}

void AnimationPlayer::stop() {
    run_ = {};
    next_.clear();
    started_++;
}

void AnimationPlayer::pose(const AnimationClip& clip) const {
    const auto moved = movedBy(clip);
    for (size_t i = 0; i < moved.size(); i++)
        if (moved[i].object) motionValue(*moved[i].object, clip.curves[i].value, clip.curves[i].at(0));
}

void AnimationPlayer::begin(const Wish& wish) {
    const auto found = find(wish.name);
    if (!found) return;
    if (!isOn()) return next_.push_back(wish);
    run_ = ClipRun::from(found, found->loops, wish.from);
    // A fade starts from the values the objects have now, so they are read before apply() changes
    // them.
    moved_ = movedBy(*found);
    fadeSeconds_ = wish.fadeSeconds;
    faded_ = 0;
    started_++;
    apply();
}

std::vector<AnimationPlayer::Moved> AnimationPlayer::movedBy(const AnimationClip& clip) const {
    std::vector<Moved> all;
    for (const MotionCurve& curve : clip.curves) {
        Object* o = &object();
        for (const Text& name : split(curve.object, "/"))
            if (o && !name.empty()) o = o->child(name);
        if (!o) logWarning("The clip \"" + clip.name + "\" finds no \"" + curve.object + "\" in " + object().name());
        // A missing object still takes its place in the list, because moved_ and the clip's curves
        // are matched by index.
        all.push_back({o, o ? motionValue(*o, curve.value) : 0});
    }
    return all;
}

void AnimationPlayer::apply() {
    const ClipRun run = run_;  // showing and hiding runs callbacks, which may start another
    const std::vector<Moved> moved = moved_;
    // After 0.1 of 0.4 seconds the share is 0.25, a quarter of the way from the old value to the
    // curve; without a fade it is 1 at once.
    const float share = faded_ < fadeSeconds_ ? faded_ / fadeSeconds_ : 1;
    for (size_t i = 0; i < moved.size(); i++) {
        const MotionCurve& curve = run.clip->curves[i];
        const auto& [object, before] = moved[i];
        if (object) motionValue(*object, curve.value, before + (curve.at(run.time) - before) * share);
    }
}

void AnimationPlayer::onMotion() {
    if (!isPlaying()) return;
    // Keeps the clip alive while its events run: they are pointers into it, and a callback may
    // start another clip.
    const Shared<AnimationClip> clip = run_.clip;
    const int started = started_;
    const auto events = run_.advance(GameClock::frameTime());
    faded_ += GameClock::frameTime();
    apply();
    for (const AnimationEvent* event : events) {
        // If apply() or an earlier event stopped or replaced this run, its remaining events are
        // dropped.
        if (started != started_) return;
        const std::string call = event->name + (event->text.empty() ? "" : "(" + event->text + ")");
        guarded([&] { bindOperation(call, *this).run(); });
    }
    // The run is cleared first, so that isPlaying() is false when nothing waits in next_.
    if (started == started_ && run_.isOver()) run_ = {}, playNext();
}

void AnimationPlayer::playNext() {
    if (next_.empty()) return;
    const Wish next = next_.front();
    next_.erase(next_.begin());
    begin(next);
}
