/*
 * Fades a list of things in and out at one place, by itself or step by step. While it runs by
 * itself, a finished fade calls CycleNextPlay, which looks at the alpha to choose the next fade;
 * CycleNextManul makes one change when told.
 */
#include "ui/movers/ui_play_cycle.h"

DEFINE_COMPONENT(UIPlayCycle)
DEFINE_COMPONENT(UIPlayCycleManual)

void UIPlayCycle::onEnabled() {
    playCycleTime = std::max(playCycleTime, 0.1f);
    // Set before the first fade, which chains the next step just when this is true.
    isStart = true;
    RefreshUI();
    if (playDelaySec > 0)
        callLater("start", playDelaySec, [this] { CycleNextPlay(); });
    else
        CycleNextPlay();
}

void UIPlayCycle::onDisabled() {
    isStart = false;
    cancelCall("start");
    RefreshUI();
}

void UIPlayCycle::RefreshUI() {
    cycleIdx = 0;
    while (cycleIdx + 1 < playList.count() && !current()) cycleIdx++;
    for (const auto& t : playList) {
        if (!t) continue;
        const float seconds = t->duration;
        TweenAlpha::Begin(t->object(), 0, t.get() == current().get() ? 1.f : 0.f);
        // Begin with 0 overwrites the duration, which later fades still need.
        t->duration = seconds;
    }
}

void UIPlayCycle::fade(bool in, float delay) {
    const Ref<TweenAlpha> t = current();
    if (!t) return;
    t->value(in ? 0.f : 1.f);
    TweenAlpha& run = TweenAlpha::Begin(t->object(), t->duration, in ? 1.f : 0.f);
    run.delay = delay;
    if (isStart) run.whenDone(On(this, [this] { CycleNextPlay(); }));
}

// What has just faded out gives way to the next one; what is shown fades out after its time.
void UIPlayCycle::CycleNextPlay() {
    const Ref<TweenAlpha> t = current();
    if (!t) return;
    // Alpha tells the two steps apart: at 1 the item fades out after playCycleTime, at 0 the next
    // one fades in at once.
    const bool isGone = t->value() <= 0.00001f;
    if (isGone) next();
    fade(isGone, isGone ? 0 : playCycleTime);
}

void UIPlayCycle::CycleNextManul() {
    fade(false, 0);
    next();
    fade(true, 0);
}

void UIPlayCycleManual::Added(const Ref<UIPlayCycle>& target) {
    // Its own cycle is stopped, so that PlayNext sets the pace.
    target->enabled(false);
    target->RefreshUI();
    list.add(target);
}

void UIPlayCycleManual::PlayNext() {
    for (const auto& cycle : list)
        if (cycle) cycle->CycleNextManul();
}
