#include "lobby/open_lobby_ui_button.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(OpenLobbyUIButton)

static Text resolved(const Text& name) {
    return name.front() == '#' ? Text(name.substr(1)) : ConfigStringData::GetInstance()->GetConfig(name);
}

bool OpenLobbyUIButton::CheckInput() const {
    if (!LobbyMode::IsInLobby()) return logWarning("Not in lobby."), false;
    if (bundleName.empty() && uiName.empty()) {
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_prefabDoesntExsist"), nullptr);
        return false;
    }
    if (bundleName.empty()) return logWarning("Please assign bundle name."), false;
    if (uiName.empty()) return logWarning("Please assign UI name."), false;
    return true;
}

Ref<Object> OpenLobbyUIButton::TriggerGetGO(bool active) {
    if (!CheckInput()) return nullptr;
    const Text bundle = resolved(bundleName), asset = resolved(uiName);
    constexpr std::pair<std::string_view, std::string_view> kTutorialEvents[] = {
        {"QuestPanel", TutorialButtonEvent::UI_DAILY_QUEST},
        {"Character", TutorialButtonEvent::UI_CHARACTER},
        {"ShopPanel", TutorialButtonEvent::UI_SHOP},
        {"TaskPanel", TutorialButtonEvent::UI_Task}};
    for (const auto& [page, event] : kTutorialEvents)
        if (asset == page && TutorialSystem::InTutorial()) TutorialSystem::SendEvent(event);
    return LobbyMode::OpenUI(bundle, asset, active, isRoot);
}
