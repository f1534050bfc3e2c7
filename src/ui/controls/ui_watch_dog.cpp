/*
 * Compares the target's visibility with the last known state at each fixed step and runs the
 * matching action on a change, at once or after its delay. Watching begins after a wait.
 */
#include "ui/controls/ui_watch_dog.h"

DEFINE_COMPONENT(UIWatchDog)

void UIWatchDog::SetTarget(Ref<Object> t, bool forceCheckFirst) {
    if (!t) return;
    target = t;
    target_lastState = target->isActiveInScene();
    isWatching = false;
    callLater("watch", watchDogFrequencySec, [this] { isWatching = true; });
    // Runs the action for the present state without waiting for a change.
    if (forceCheckFirst) CheckTarget();
}

void UIWatchDog::onFixedStep() {
    if (!isWatching || !target || target->isActiveInScene() == target_lastState) return;
    target_lastState = !target_lastState;
    CheckTarget();
}

void UIWatchDog::CheckTarget() {
    const float delay = target_lastState ? actionOnEnableDelaySec : actionOnDisableDelaySec;
    const Handlers& action = target_lastState ? actionWhenOnEnable : actionWhenOnDisable;
    if (delay > 0)
        callLater(target_lastState ? "appeared" : "vanished", delay, [&action] { action.run(); });
    else
        action.run();
}
