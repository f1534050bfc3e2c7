/*
 * Puts itself on the manager's list while enabled and runs its handlers when the manager hands it
 * the back key.
 */
#include "ui/dialogs/android_back_component.h"

#include "engine/frame/game_clock.h"
#include "ui/dialogs/android_back_manager.h"

DEFINE_COMPONENT(AndroidBackComponent)

void AndroidBackComponent::onEnabled() {
    Button* const beside = IgnoreButtonOnClick || !receiver.empty() ? nullptr : object().get<Button>();
    // Looked up once: handlers that the button gets after this do not make it count.
    button = beside && !beside->onClick.empty() ? beside : nullptr;
    presses = QuickTaps(GameClock::realTime());
    manager = AndroidBackManager::GetInstance();
    manager->Push(*this);
}

void AndroidBackComponent::onDisabled() {
    if (manager) manager->Pop(this);
}

bool AndroidBackComponent::isUnread() {
    const double now = GameClock::realTime();
    // Judged by the time one frame earlier, so a single long frame does not count as time to read.
    if (!closesForGood || presses.areOver(now - GameClock::realFrameTime())) return false;
    presses.goOn(now);
    return true;
}

void AndroidBackComponent::ExcuteBack() {
    if (isUnread()) return;
    receiver.run();
    if (button && button->isEnabled()) button->onClick.run();
}
