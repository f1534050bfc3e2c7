/*
 * Plays the page's music when enabled; closing brings back the lobby's, but only in the lobby.
 */
#include "minigames/casino/casino_close_callback.h"

#include "core/music_manager.h"
#include "lobby/lobby_mode.h"

DEFINE_COMPONENT(CasinoCloseCallback)

void CasinoCloseCallback::onEnabled() { MusicManager::play(music, 1, 1); }

void CasinoCloseCallback::CloseHandle() {
    if (LobbyMode::IsInLobby()) LobbyMode::ReplayBGM();
}
