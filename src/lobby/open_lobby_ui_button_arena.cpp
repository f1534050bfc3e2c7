/*
 * Opens the entrance page of an arena in up to two steps. OpenArenaUI sends a player below the
 * configured level straight to the page against the computer, and others to the page of choice.
 * From there OpenArenaLayer2 asks whyClosed, and either shows the reason it got or opens the page.
 */
#include "lobby/open_lobby_ui_button_arena.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "masterdata/config_constant.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(OpenLobbyUIButton_arena)

void OpenLobbyUIButton_arena::openEntrance(std::string_view kind) {
    openPage(format("20_pvp_entrance_uiBundle_{0}", kind), format("20_pvp_entrance_uiAsset_{0}", kind));
}

// The condition is configured as total experience and turned into a level here. A negative sum
// gives level 0 without a lookup.
int OpenLobbyUIButton_arena::arenaAccountLv() {
    static const ConfigConstant<int> arenaAccountExp("2_lobby_knight_joinCondition_totalExp");
    return arenaAccountExp() < 0 ? 0 : UserInfo::GetLevelByExp(arenaAccountExp());
}

void OpenLobbyUIButton_arena::OpenArenaUI() {
    const bool isNew = ClientData::instance->myProfile->GetLevel() < arenaAccountLv();
    openEntrance(isNew ? "playercpu" : "choose");
}

std::string OpenLobbyUIButton_arena::whyClosed(std::string_view kind) {
    // Other kinds have no condition. For 3v3 the knightUID is checked first, so a player who lacks
    // both is told about the knight.
    if (kind != CampaignInfo::GetType(CampaignInfo::Type::PLAYER_3v3)) return "";
    const ClientData& data = *ClientData::instance;
    if (data.myProfile->knightUID.empty())
        return Caption::Get("2_lobby_knight_rank_invalidHint_knight", arenaAccountLv());
    return data.campaignInfo.contains(kind) || data.GetPVPInfo(kind)
               ? ""
               : Caption::Get("2_lobby_knight_rank_invalidHint_campaign");
}

void OpenLobbyUIButton_arena::OpenArenaLayer2(CampaignInfo::Type type) {
    if (type != CampaignInfo::Type::PLAYER_CPU && type != CampaignInfo::Type::PLAYER_3v3) return;
    const std::string kind = CampaignInfo::GetType(type), reason = whyClosed(kind);
    if (!reason.empty()) return UIPopUp_::Open(Caption::Get("2_lobby_knight_pvp"), reason, nullptr);
    openEntrance(kind);
}
