/*
 * Lets a click through the tutorial first, then plays the sound and hands it to the base Button,
 * so a refused click is silent and has no effect. Enabling registers the button by its id; it
 * leaves the list when destroyed, not when disabled.
 */
#include "ui/controls/ui_button.h"

#include "ui/controls/click_gate.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(UIButton)

List<Ref<UIButton>> UIButton::eventButtons = kEmpty;

void UIButton::RegisterID() { registerControl(eventButtons, *this, buttonID); }
void UIButton::onDestroyed() { eventButtons.remove(this); }

void UIButton::OnClick() {
    const auto isAwaited = [this](std::string_view event) {
        return TutorialSystem::IsCurrentWaittingEvent(event, buttonID);
    };
    // The skip button must work whatever the tutorial waits for.
    if (buttonID != "tutorialSkip" && !passesTutorial(object(), buttonID, isAwaited)) return;
    if (playAudioSFX) playClick(clickSFX, "tip");
    Button::onClicked();
}

void UIButton::SetStateCustom(bool active, Ref<Object> locker, const List<Slot<Object>>& disableObject) {
    // Comes first, because the colours below follow state().
    enable(active);
    if (locker) locker->active(!active);
    lockerHint->active(!active);
    SetTargetColor(state(), disableObject);
    SetTargetColor(state(), sameColorWeight);
}

void UIButton::SetTargetColor(State state, const List<Slot<Object>>& list) const {
    for (const Slot<Object>& target : list)
        if (UIWidget* const widget = target ? target->get<UIWidget>() : nullptr) widget->color(colorOf(state));
}
