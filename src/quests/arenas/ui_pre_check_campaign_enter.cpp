/*
 * Checks that the team chosen for a campaign puts somebody into each battle of its map, and holds
 * the player at the team page while it does not. Setup stores the campaign and activates the page;
 * onEnabled then finds the map, fills the gaps of a three-battle team and opens the team page,
 * whose close callback leads to Close. Close saves a valid team and ends in _Close, or warns once
 * before it gives in. The static rules need no open page: they work on ClientData's chosen team or
 * on the ids passed in.
 */
#include "quests/arenas/ui_pre_check_campaign_enter.h"

#include <climits>

#include "cards/card_selector.h"
#include "cards/teams/auto_team.h"
#include "cards/teams/team_places.h"
#include "cards/teams/ui_team_for_normal.h"
#include "core/caption.h"
#include "core/project_config.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIPreCheckCampaignEnter)

namespace {

using Map = UIPreCheckCampaignEnter::Map;
using Point = BattleMapData::Information::PointType;

Map mapOf(const Shared<CampaignInfo>& campaign) {
    return campaign ? BattleMapData::GetInstance()->GetDataInfo(campaign->areaID, 0) : nullptr;
}

List<Text> bestCompanions() {
    List<Text> ids = kEmpty;
    for (const auto& card : AutoTeam::GetListAll())
        if (isOfKind(*card, CardData::Type::Unit)) ids.add(card->assetID);
    return ids;
}

// With the best of those who have no place yet.
void fillEmptyBattles(const TeamPlaces& team, const BattleMapData::Information& map) {
    const auto points = map.teamPlaces();
    // Reads one member for each place of the map, so members must be at least that long;
    // InitializeTeamMember builds the team to this size.
    const auto isManned = [&](int battle) {
        for (size_t i = 0; i < points.size(); i++)
            if (points[i]->battle == battle && TeamPlaces::isTaken(team.members[i])) return true;
        return false;
    };
    // The two lists run side by side: an open place and its battle. With two places for each of
    // three battles and a member at place 2 only, places becomes 0, 1, 4, 5 and battles 0, 0, 2,
    // 2.
    List<int> places = kEmpty, battles = kEmpty;
    for (int i = 0; i < points.count(); i++)
        if (const int battle = points[size_t(i)]->battle; !isManned(battle)) places.add(i), battles.add(battle);

    List<int> characters = kEmpty;
    for (const Text& member : team.members)
        if (const auto card = ownedCard(member)) characters.add(card->id);
    List<Text> others = bestCompanions();
    // Compared by the card's id instead of its asset id, so that another copy of a card already
    // placed is not dealt either.
    others.removeIf([&](const Text& id) { return characters.contains(ownedCard(id)->id); });
    if (others.count() > places.count()) others.items().resize(places.size());
    const List<Text> dealt = AutoTeam::spreadOver(battles, others);
    // Writes through the const reference: the caller's own places change.
    for (size_t i = 0; i < places.size(); i++) team.members[size_t(places[i])] = dealt[i];
}

}  // namespace

// --- Rules

bool UIPreCheckCampaignEnter::IsValidTeamData(const Shared<CampaignInfo>& campaign, Map map, bool isDoubleCheck) {
    if (!campaign || campaign->type.empty()) return false;
    if (!map) map = mapOf(campaign);
    if (!map || map->teamType() != campaign->type) return false;
    Shared<Team> team = ClientData::instance->chosenTeam(campaign->type);
    // Only a team without members is replaced here; one with a gap is judged as it is.
    if (isDoubleCheck && team->member.empty()) team = ClientData::instance->GetInit3v3Team(campaign->type);
    return team && map->isEachBattleManned(team->member);
}

// With enough ids for all places they keep their order. With fewer, each battle gets one before
// any gets a second: for 6 places and 3 battles, size is 2 and ids 0 to 4 go to places 0, 2, 4, 1,
// 3. This counts on the places of a battle lying next to each other.
List<Text> UIPreCheckCampaignEnter::SetMembersRule_3v3(const List<Text>& ids, const Map& map) {
    const int places = map->GetPointCount(Point::Teammate), battles = map->BattleCount();
    const bool isEnough = ids.count() >= places;
    TeamPlaces team(isEnough ? ids : kEmpty, kEmpty, places);
    team.trim(places);
    if (isEnough) return team.members;
    const int size = battles > 0 ? places / battles : 0;
    for (int i = 0; i < ids.count() && i < size * battles; i++)
        team.members[size_t(i / battles + i % battles * size)] = ids[size_t(i)];
    return team.members;
}

Text UIPreCheckCampaignEnter::SetMemberRule_3v3(int place, const Text& assetID, const Map& map) {
    if (!map) return Caption::Get("2_lobby_setMemberFailedReason_invalid_mapdata");
    // Memory cards man no battle, and a map without battles has no such rule, so both pass with an
    // empty reason.
    if (CardSelector::targetCardType == CardData::Type::MemoryCard || !map->IsBattle()) return "";
    const Shared<Team> team = ClientData::instance->chosenTeam(map->teamType());
    TeamPlaces changed(team->member, team->memoryCard, place + 1);
    changed.put(CardData::Type::Unit, place, assetID);
    return map->isEachBattleManned(changed.members)
               ? Text("")
               : Text(Caption::Get("2_lobby_setMemberFailedReason_invalid_eachBattleNeedOne"));
}

// --- The page

void UIPreCheckCampaignEnter::Setup(const Shared<CampaignInfo>& campaign, Callback<> closeCallback) {
    // Must be set before the page is activated, since onEnabled dereferences it.
    campaignInfo = campaign;
    closeCB = std::move(closeCallback);
    isTold = false;
    object().active(true);
}

void UIPreCheckCampaignEnter::onCreated() {
    keepFresh(*this, [this] { ShowHint(); });
}

void UIPreCheckCampaignEnter::onEnabled() {
    displayType = campaignInfo->type;
    mapInfo = mapOf(campaignInfo);
    if (displayType.empty() || !mapInfo || mapInfo->teamType() != displayType) return Close();
    InitializeTeamMember();
    OpenTeam();
}

// Leaves a valid team alone. Otherwise it blanks unknown ids, then deals a whole new team if
// nobody remains, or keeps the player's choice and fills the battles that have no one.
void UIPreCheckCampaignEnter::InitializeTeamMember() const {
    if (displayType != BATTLE_TYPE::PVP_3v3 || IsValidTeamData(campaignInfo, mapInfo, false)) return;
    const Shared<Team> before = ClientData::instance->chosenTeam(displayType);
    const TeamPlaces places(before->member, before->memoryCard, mapInfo->teamPlaces().count());
    const List<Text> companions = bestCompanions();
    for (Text& id : places.members.items())
        if (!companions.contains(id)) id = "";  // nobody that this game knows
    if (places.isEmpty())
        places.members.items() = SetMembersRule_3v3(companions, mapInfo).items();
    else
        fillEmptyBattles(places, *mapInfo);
    // Takes over the id and the memory cards, so only the members differ from the team it
    // replaces.
    const auto team = New<Team>(before->id, places.members, places.memoryCards);
    team->setType(displayType);
    ClientData::instance->KeepTeam(team);
}

void UIPreCheckCampaignEnter::OpenTeam() {
    teamUI = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    if (!teamUI) return;
    teamUI->SetupByQuest(mapInfo);
    teamUI->SetupBonusForMember(mapInfo->areaID, mapInfo->questID);
    teamUI->SetupAbountMapInfo(mapInfo, On(this, [this] { ShowHint(); }));
    teamUI->skipUpdateTeammate = true;
    teamUI->multiSelectCardSetMemberCallback = SetMembersRule_3v3;
    teamUI->closeCB = On(this, [this] { Close(); });
    teamUI->wayOnRoom->active(true);
    teamUI->Setup({displayType});
    object().indexInParent(INT_MAX);  // over it, as the team's own buttons stay in reach
    ShowHint();
}

void UIPreCheckCampaignEnter::ShowHint() const {
    const bool isReady = IsValidTeamData(campaignInfo, mapInfo, false);
    hint->text(Caption::Get(isReady ? "20_precheck_ready" : "2_lobby_knight_pvp_invalidTeammate"));
}

void UIPreCheckCampaignEnter::Close() {
    // The double check lets a player with no members at all leave with the initial team. _Close
    // waits for the save to call back.
    if (IsValidTeamData(campaignInfo, mapInfo, true) && teamUI) return teamUI->Save(On(this, [this] { _Close(); }));
    // Who has too few companions could never make such teams.
    const bool canHelpIt = mapInfo && mapInfo->IsBattle() && bestCompanions().count() >= mapInfo->BattleCount();
    // With 2 companions for 3 battles the page closes at once and without a message; with 3 or
    // more, the first attempt warns and the second one closes.
    if (!canHelpIt || isTold) return _Close();
    isTold = true;
    UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_pvp_invalidTeammate"));
    if (!teamUI || !teamUI->object().active()) OpenTeam();
}

void UIPreCheckCampaignEnter::_Close() {
    if (teamUI) {
        teamUI->skipUpdateTeammate = false;
        // Dropped before the team page closes, or its callback would lead back into Close.
        teamUI->closeCB = nullptr;
        teamUI->wayOnRoom->active(false);
        if (teamUI->object().active()) teamUI->Close();
    }
    UIViewFlow::Close();
    campaignInfo = nullptr, mapInfo = nullptr;
}
