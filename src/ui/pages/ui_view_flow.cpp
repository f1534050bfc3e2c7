/*
 * Opens and closes a page by switching its object on and off. FirstSetting stores whether to show
 * it, and PrepareState acts on that later. Closing a root page also brings back the lobby.
 */
#include "ui/pages/ui_view_flow.h"

#include "engine/scene/object.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "ui/movers/entrance.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(UIViewFlow)

void UIViewFlow::FirstSetting(bool active) {
    activeWhenFinished = active;
    flag_fadeOutFinished = false;
}

Routine UIViewFlow::PrepareState() {
    if (activeWhenFinished) object().active(true);
    co_return;
}

void UIViewFlow::Close() {
    // A destroyed page skips the lobby's steps and closeCB.
    if (isForceDestroy) return object().destroy();
    if (isRootUI && LobbyMode::instance) {  // in a battle there is no lobby
        const bool isAtHall = !GachaMode::IsOpen();
        if (isAtHall) LobbyMode::instance->SwitchLobbyUI(true);
        LobbyMode::instance->ResetNavToggle();
        if (isAtHall) CharacterCardCG::OpenActive();
    }
    object().active(false);
    closeCB();
}

void UIViewFlow::TemperateClose() { object().active(false); }

void UIViewFlow::ReOpen() {
    needReOpen = false;
    isReOpen = true;
    // isReOpen must be set by now, since activation runs the page's onEnabled, which may read it.
    object().active(true);
    object().eachInChildren<Entrance>([](const Entrance& entrance) { entrance.skip(); });  // it stands there already
}
