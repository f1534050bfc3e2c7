/*
 * Shows the page that belongs to the toggle that is on. A toggle's change leads to ClickToggleCB,
 * which closes the open pages, gets the new one from the toggle's button, remembers it in uiList
 * and activates it. Preset chooses the toggle from a command, and onEnabled opens the chosen page
 * again when the panel comes back.
 */
#include "ui/pages/ui_open_panel.h"

#include "engine/base/log.h"
#include "lobby/open_lobby_ui_button.h"
#include "ui/lists/display_type_data.h"

DEFINE_COMPONENT(UIOpenPanel)

void UIOpenPanel::onCreated() {
    if (uiToggle.empty()) return Close();
    for (const auto& toggle : uiToggle) {
        if (!toggle) continue;
        toggle->group = int(group);
        toggle->onChange.add(On(this, [this, toggle = Ref<Toggle>(toggle)] { ClickToggleCB(toggle); }));
    }
}

void UIOpenPanel::onEnabled() {
    const int active = GetActiveToggleIndex();
    // Until a click has brought up a page, enabling the panel opens none by itself.
    if (!isFirstTime && active >= 0) ClickToggleCB(uiToggle[size_t(active)]);
}

// The bag's commands name what they lead to.
static DisplayTypeData::Name wantedBy(const CommandData& command) {
    if (command.type == CommandType::BACKPACK_EQUIP) return DisplayTypeData::EQUIP_ISEQUIPMENT;
    return command.type == CommandType::BACKPACK_ITEM ? DisplayTypeData::ITEM : "";
}

void UIOpenPanel::Preset(const CommandData& command) {
    const DisplayTypeData::Name wanted = wantedBy(command);
    if (wanted.empty()) return;
    for (const auto& toggle : uiToggle) {
        const auto* const button = toggle ? toggle->object().get<OpenLobbyUIButton>() : nullptr;
        // Sets each toggle that has a button, so those that don't match go off. Toggles without a
        // button keep their value.
        if (button) toggle->value(button->specifyDisplayType == wanted, false);
    }
}

int UIOpenPanel::GetActiveToggleIndex() const {
    for (int i = 0; i < uiToggle.count(); i++)
        if (uiToggle[size_t(i)] && uiToggle[size_t(i)]->value()) return i;
    return -1;
}

void UIOpenPanel::ClickToggleCB(Ref<Toggle> toggle) {
    // A change is also reported by the toggle that goes off; only the one that is on may open a
    // page.
    if (!toggle || !toggle->value()) return;
    OpenLobbyUIButton* const button = toggle->object().get<OpenLobbyUIButton>();
    if (!button) return logWarning("Didn't attach OpenLobbyUIButton. toggle: " + toggle->object().name());
    ClosePages();
    const Ref<Object> page = button->TriggerGetGO(false);
    if (!page) return;
    uiList.set(button->bundleName + "_" + button->uiName, page);
    isFirstTime = false;
    UIViewFlow* const flow = page->get<UIViewFlow>();
    // Set before the page is activated, so that its onEnabled already sees the right variant.
    if (flow && !button->specifyDisplayType.empty()) flow->displayType = button->specifyDisplayType;
    page->active(true);
}

void UIOpenPanel::ClosePages() {
    for (const auto& [key, page] : uiList) {
        // Hidden pages are passed over, as Close would run their closeCB and the lobby's steps
        // again.
        UIViewFlow* const flow = page && page->active() ? page->get<UIViewFlow>() : nullptr;
        if (flow) flow->Close();
    }
}

void UIOpenPanel::Close() {
    ClosePages();
    UIViewFlow::Close();
}
