/*
 * Covers the change into the gacha scene with the voyage object. FirstSetting() shows it, then
 * PrepareState() asks for the list and waits for flag_callAPIFinished, which is set when the scene
 * is loaded or the request has failed. Close() releases the scene and brings the lobby back.
 */
#include "gacha/bridge_ui_gacha_mode.h"

#include "engine/tween/tween_color.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "net/server_request.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(BridgeUI_GachaMode)

static Ref<BridgeUI_GachaMode> current;

void BridgeUI_GachaMode::CloseCurrent() {
    if (current) current->Close();
}

void BridgeUI_GachaMode::Preset(const CommandData& command) { GachaMode::preSelectGachaID = command.param1; }

void BridgeUI_GachaMode::FirstSetting(bool active) {
    current = this;
    // Left over from an earlier opening, it would no longer hold up the wait in PrepareState().
    flag_callAPIFinished = false;
    CharacterCardCG::CloseActive();
    UIViewFlow::FirstSetting(active);
    // Without a duration the full alpha is there at once.
    TweenAlpha::Begin(*voyage, 0, 1);  // the last one has faded
    voyage->active(true);
    object().active(true);
}

Routine BridgeUI_GachaMode::PrepareState() {
    GetGachaList();
    co_await Wait::until([this] { return CheckAllFinished(); });
    // Once faded out, the object is switched off until FirstSetting() shows it again.
    TweenAlpha::Begin(*voyage, 0.3f, 0).whenDone(On(this, [this] { voyage->active(false); }));
}

void BridgeUI_GachaMode::GetGachaList() {
    const auto close = On(this, [this] {
        // Set on failure too, or PrepareState() would go on waiting.
        flag_callAPIFinished = true;
        Close();
        LobbyMode::CustomBlockerStart(false, nullptr, true, 0);
    });
    ServerRequest::run(
        this,
        {.failedCaption = "3_gacha_getListFailed",
         .action = "3_gacha_getList",
         .fetchesNothing = true,
         .blocks = false,
         .tellsLobby = false},
        [](auto reply) { ServerAPI::GetGachaList(reply); },
        [](const ServerReply&) {
            LobbyMode::instance->LoadSceneIntoLobby(MySceneManager::GACHA, false, [] {
                // The scene arrives later, when this view may be gone.
                if (!current) return;
                LobbyMode::instance->SetUIVisible(false);
                current->flag_callAPIFinished = true;
            });
        },
        close);
}

void BridgeUI_GachaMode::Close() {
    UIViewFlow::Close();
    GachaMode::preSelectGachaID = -1;  // it may not have come that far
    LobbyMode& lobby = *LobbyMode::instance;
    lobby.ReleaseScene(MySceneManager::GACHA, false);
    lobby.SetUIVisible(true);
    CharacterCardCG::OpenActive();
    LobbyMode::ReplayBGM();
    lobby.MustTriggerAfterEveryGetUserData();
}
