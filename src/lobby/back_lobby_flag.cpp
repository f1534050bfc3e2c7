/*
 * Both operations end in LobbyMode::BackToLobby; CloseAllUI first closes open pages if a LobbyMode
 * instance exists.
 */
#include "lobby/back_lobby_flag.h"

#include "lobby/lobby_mode.h"

DEFINE_COMPONENT(BackLobbyFlag)

void BackLobbyFlag::BackToLobby() { LobbyMode::BackToLobby(); }

void BackLobbyFlag::CloseAllUI() {
    if (LobbyMode::instance) LobbyMode::instance->CloseAllUI();
    BackToLobby();
}
