#pragma once
#include "engine/scene/slot.h"

// Does something whenever an object appears or vanishes.
class UIWatchDog : public Component {
    COMPONENT(UIWatchDog, Component)
public:
    FIELD(float, watchDogFrequencySec) = 1;  // it looks no earlier than this after it got its target
    FIELD(float, actionOnEnableDelaySec) = 0;
    FIELD(Handlers, actionWhenOnEnable);
    FIELD(float, actionOnDisableDelaySec) = 0;
    FIELD(Handlers, actionWhenOnDisable);

    void SetTarget(Ref<Object> t, bool forceCheckFirst = false);

protected:
    void onFixedStep() override;

private:
    void CheckTarget();

    Ref<Object> target;
    bool target_lastState = false, isWatching = false;
};
