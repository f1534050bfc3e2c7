/*
 * Opens lobby pages by bundle and asset name and tells the player when a page cannot be had.
 * Trigger goes through TriggerGetGO, which checks the fields, resolves the names and informs the
 * tutorial before it opens the page. OpenKnightUI takes its names from the configuration instead
 * and chooses the page by the player's knight.
 */
#include "lobby/open_lobby_ui_button.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(OpenLobbyUIButton)

namespace {

Text configured(std::string_view key) { return ConfigStringData::GetInstance()->GetConfig(key); }
// "#TaskPanel" is taken literally as TaskPanel; without the "#" the name is a key of the
// configuration. The name must not be empty, which CheckInput makes sure of.
Text resolved(const Text& name) { return name.front() == '#' ? Text(name.substr(1)) : configured(name); }

}  // namespace

void OpenLobbyUIButton::TellMissing() {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_prefabDoesntExsist"), nullptr);
}

bool OpenLobbyUIButton::CheckInput() const {
    if (!LobbyMode::IsInLobby()) return logWarning("Not in lobby."), false;
    // With both names empty the player gets a message; a single empty one is just logged.
    if (bundleName.empty() && uiName.empty()) return TellMissing(), false;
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
    // Compared after resolving, so a configured name works as well. The event is sent before the
    // page opens, even if opening then fails.
    for (const auto& [page, event] : kTutorialEvents)
        if (asset == page) TutorialSystem::SendEvent(event);
    const Ref<Object> page = LobbyMode::OpenUI(bundle, asset, active, isRoot);
    // A root page that is shown already is none either.
    if (!page && !LobbyMode::instance->GetUI(bundle, asset)) TellMissing();
    return page;
}

void OpenLobbyUIButton::Trigger() { TriggerGetGO(true); }

void OpenLobbyUIButton::openPage(std::string_view bundleKey, std::string_view assetKey) {
    if (!LobbyMode::OpenUI(configured(bundleKey), configured(assetKey), true, false)) TellMissing();
}

void OpenLobbyUIButton::OpenKnightUI() {
    if (!LobbyMode::IsInLobby()) return;
    const Ref<Object> list =
        LobbyMode::instance->GetUI(configured("2_lobby_knightFree_uiBundle"), configured("2_lobby_knightFree_uiAsset"));
    // A list that exists but is hidden counts as not shown and is opened again.
    const bool isListShown = list && list->active();
    if (!ClientData::instance->myProfile->knightUID.empty()) {
        // A player with a knight no longer needs the list of free ones, so it makes way for the
        // knight's own page.
        if (isListShown) list->active(false);
        openPage("2_lobby_knightInfo_uiBundle", "2_lobby_knightInfo_uiAsset");
    } else if (!isListShown) {
        openPage("2_lobby_knightFree_uiBundle", "2_lobby_knightFree_uiAsset");
    }
}
