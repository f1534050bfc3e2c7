#include "ui/dialogs/android_back_component.h"

#include "engine/frame/game_clock.h"
#include "ui/dialogs/android_back_manager.h"

DEFINE_COMPONENT(AndroidBackComponent)

void AndroidBackComponent::onEnabled() {
    Button* const beside = IgnoreButtonOnClick || !receiver.empty() ? nullptr : object().get<Button>();
    button = beside && !beside->onClick.empty() ? beside : nullptr;
    shownAt = GameClock::realTime();
    manager = AndroidBackManager::GetInstance();
    manager->Push(*this);
}

void AndroidBackComponent::onDisabled() {
    if (manager) manager->Pop(this);
}

void AndroidBackComponent::ExcuteBack() {
    receiver.run();
    if (button && button->isEnabled()) button->onClick.run();
}
