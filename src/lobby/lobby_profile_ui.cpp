#include "lobby/lobby_profile_ui.h"

#include "core/caption.h"
#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_COMPONENT(LobbyProfileUI)

void LobbyProfileUI::UpdateUI() {
    needForceUpdateUI = false;
    const auto& player = ClientData::instance->myProfile;
    if (!player) return;
    MyName->text(player->name);
    MyLvel->text(Caption::Get("2_lobby_playerLevel", player->GetLevel()));
}
