/*
 * Asks the tutorial before a click sounds or reaches the base Toggle, and keeps the toggle in the
 * list of ids from enabling until it is destroyed.
 */
#include "ui/controls/ui_toggle.h"

#include "ui/controls/click_gate.h"

DEFINE_COMPONENT(UIToggle)

List<Ref<UIToggle>> UIToggle::eventToggle = kEmpty;

void UIToggle::RegisterID() { registerControl(eventToggle, *this, toggleID); }
void UIToggle::onDestroyed() { eventToggle.remove(this); }

void UIToggle::onEnabled() {
    Toggle::onEnabled();
    RegisterID();
}

void UIToggle::OnClick() {
    // The awaited event must equal the id exactly.
    const auto isAwaited = [this](std::string_view event) { return event == toggleID; };
    if (!passesTutorial(object(), toggleID, isAwaited)) return;
    if (playAudioSFX) playClick(clickSFX, "add");
    Toggle::onClicked();
}
