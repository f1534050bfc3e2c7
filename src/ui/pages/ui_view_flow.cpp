#include "ui/pages/ui_view_flow.h"

#include "engine/scene/object.h"
#include "lobby/hall.h"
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
    if (isForceDestroy) return object().destroy();
    object().active(false);
    if (isRootUI && LobbyMode::instance) {  // in a battle there is no lobby
        LobbyMode::instance->ResetNavToggle();
        if (Hall::IsHome()) {  // what lay below may hide the hall as well
            LobbyMode::instance->SwitchLobbyUI(true);
            CharacterCardCG::OpenActive();
        }
    }
    closeCB();
}

void UIViewFlow::TemperateClose() { object().active(false); }

void UIViewFlow::ReOpen() {
    needReOpen = false;
    isReOpen = true;
    object().active(true);
    object().eachInChildren<Entrance>([](const Entrance& entrance) { entrance.skip(); });  // it stands there already
}
