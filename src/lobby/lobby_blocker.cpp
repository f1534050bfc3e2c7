#include "core/co_routine_hub.h"
#include "engine/base/reset.h"
#include "engine/tween/tween_color.h"
#include "lobby/lobby_mode.h"

// Of the fade that runs. A change of scene may hang on it, so it depends neither on the picture nor on the lobby.
static Callback<> atEnd;
static const ResetStep reset([] { atEnd = nullptr; });

void LobbyMode::CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration) {
    const Ref<Object> blocker = instance ? Ref<Object>(instance->customBlackBlocker) : nullptr;
    if (!blocker) return endCallback();
    constexpr float kHardly = 0.01f;  // what cannot be seen at all lets taps through
    const float target = isBeginingAtAlphaZero ? 1 : 0;
    const bool isNew = !blocker->active();
    blocker->active(true);
    if (isNew) TweenAlpha::Begin(*blocker, 0, isBeginingAtAlphaZero ? kHardly : 1);
    TweenAlpha::Begin(*blocker, duration, target).ease = Ease::InOutSine;

    const Callback<> replaced = std::exchange(atEnd, endCallback);
    const auto hub = CoRoutineHub::GetInstance();
    hub->cancelCall("blocker");
    hub->callLater("blocker", duration, [blocker, needCloseBlockerWhenEnd] {
        if (blocker && needCloseBlockerWhenEnd) blocker->active(false);
        std::exchange(atEnd, nullptr)();
    });
    replaced();
}
