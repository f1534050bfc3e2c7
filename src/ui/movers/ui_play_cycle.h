#pragma once
#include "engine/scene/slot.h"
#include "engine/tween/tween_color.h"

// Shows several things in turn at one place, fading from one to the next.
class UIPlayCycle : public Component {
    COMPONENT(UIPlayCycle, Component)
public:
    SLOTS(TweenAlpha, playList);
    FIELD(float, playCycleTime) = 1;  // how long each one stays
    FIELD(float, playDelaySec) = 0;

    void RefreshUI();
    void CycleNextPlay();
    void CycleNextManul();

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    Ref<TweenAlpha> current() const {
        return cycleIdx < playList.count() ? Ref<TweenAlpha>(playList[cycleIdx]) : nullptr;
    }
    void fade(bool in, float delay);
    void next() { cycleIdx = playList.empty() ? 0 : (cycleIdx + 1) % playList.count(); }
    int cycleIdx = 0;
    bool isStart = false;
};

// Steps several of them together.
class UIPlayCycleManual : public Component {
    COMPONENT(UIPlayCycleManual, Component)
public:
    OPERATION(PlayNext)

    void Clear() { list = kEmpty; }
    void Added(const Ref<UIPlayCycle>& target);
    void PlayNext();

private:
    List<Ref<UIPlayCycle>> list = kEmpty;
};
