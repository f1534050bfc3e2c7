/*
 * Fills one tab with two lists, the players who applied and those who were invited, each taken
 * from ClientData under a configured key. ShowApplyAndInvite() sets up both sortings before it
 * fills, and a new sorting later refills just its own list.
 */
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "social/guild/ui_knight_info.h"
#include "ui/lists/display_type_data.h"

static List<Shared<PlayerData>> listed(const char* key) {
    return ClientData::instance->GetPlayerInfoByType(ConfigStringData::GetInstance()->GetConfig(key));
}

void UIKnightInfo::ShowApplyAndInvite() {
    uia_ApplySortNFilter->Initialize(DisplayTypeData::KNIGHT_SOCIAL, On(this, [this] { InitializeApplies(); }));
    uia_InviteSortNFilter->Initialize(DisplayTypeData::KNIGHT_SOCIAL, On(this, [this] { InitializeInvites(); }));
    InitializeApplies();
    InitializeInvites();
}

void UIKnightInfo::InitializeApplies() {
    const auto players = listed("2_lobby_knight_list_applies");
    // This only follows whether there is anyone to answer; SwitchMultiMode() decides by permission
    // and mode whether the buttons are seen.
    uia_AgreeBtn->enable(!players.empty());
    uia_DisagreeBtn->enable(!players.empty());
    uia_ApplySortNFilter->ForceSwitchStatus(!players.empty());
    fillPlayers(*uia_ApplyScrollView, *uia_ApplySortNFilter, players);
}

void UIKnightInfo::InitializeInvites() {
    const auto players = listed("2_lobby_knight_list_invitations");
    uia_CancelBtn->enable(!players.empty());
    uia_InviteSortNFilter->ForceSwitchStatus(!players.empty());
    fillPlayers(*uia_InviteScrollView, *uia_InviteSortNFilter, players);
}
