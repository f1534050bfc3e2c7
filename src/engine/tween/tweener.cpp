#include "engine/tween/tweener.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(Tweener)

static std::vector<Ref<Tweener>>& started() {
    static auto& list = *new std::vector<Ref<Tweener>>();
    return list;
}

void Tweener::showFirstValues() {
    for (const Ref<Tweener>& t : std::exchange(started(), {})) {
        if (!t || !t->isOn() || std::exchange(t->hasBegun_, true)) continue;
        guarded([&] { t->sample(t->time_, false); });
    }
}

void Tweener::onEnabled() {
    hasBegun_ = false;
    started().push_back(this);
}

float Tweener::frameTime() const { return ignoresTimeScale ? GameClock::smoothFrameTime() : GameClock::frameTime(); }

void Tweener::onMotion() {
    if (!hasBegun_) return;
    float seconds = frameTime();
    if (waited_ < delay) {
        waited_ += seconds;
        seconds = waited_ - delay;
        if (seconds <= 0) return;
    }
    advance(seconds);
}

void Tweener::advance(float seconds) {
    const float step = duration > 0 ? seconds / duration : 1;
    time_ += isForward_ ? step : -step;
    const bool isOver = isForward_ ? time_ >= 1 : time_ <= 0;
    if (!isOver) return sample(time_, false);
    if (repeat == Repeat::Once) return end();
    if (repeat == Repeat::Loop) {
        time_ -= std::floor(time_);
    } else {
        const float way = std::fmod(isForward_ ? time_ : 2 - time_, 2.f);  // there and back
        isForward_ = way < 1;
        time_ = isForward_ ? way : 2 - way;
    }
    sample(time_, false);
}

void Tweener::end() {
    time_ = isForward_ ? 1 : 0;
    guarded([&] { sample(time_, true); });
    // Handlers may start it anew.
    enabled(false);
    const auto done = std::exchange(whenDone_, nullptr);
    onFinished.run();
    guarded(done);
}

void Tweener::sample(float time, bool isFinished) { OnUpdate(eased(ease, time), isFinished); }

void Tweener::reset() {
    time_ = waited_ = 0;
    isForward_ = true;
    sample(0, false);
}

void Tweener::play(bool forward) {
    isForward_ = forward;
    enabled(true);
}

void Tweener::finish() {
    isForward_ = true;
    end();
}

void Tweener::whenDone(Callback<> f) {
    if (enabled())
        whenDone_ += f;
    else
        f();
}

void Tweener::renew(float seconds) {
    time_ = waited_ = delay = 0;
    isForward_ = true;
    duration = seconds;
    ease = Ease::Linear;
    repeat = Repeat::Once;
    whenDone_ = nullptr;
    hasBegun_ = false;
    enabled(true);
    started().push_back(this);
}

void Tweener::finishIfInstant() {
    if (duration > 0) return;
    sample(1, true);
    enabled(false);
}
