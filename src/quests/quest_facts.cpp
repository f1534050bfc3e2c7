/*
 * Answers what the pages ask about a quest from the master data and the client's current data. The
 * functions keep nothing themselves, so each call sees the team and the stamina of that moment.
 */
#include "quests/quest_facts.h"

#include "core/caption.h"
#include "lobby/points/ui_recover_point.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/team.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up.h"

bool questFacts::isAreaOpen(int areaID) {
    const List<int>& told = ClientData::instance->myOpenArea;
    return told.empty() ? BattleAreaData::GetInstance()->IsAvailableArea(areaID) : told.contains(areaID);
}

List<Shared<Stuff>> questFacts::finds(const Quest& quest) {
    List<Shared<Stuff>> finds = kEmpty;
    // The first of each id stays with its own amount, and later amounts are not added: 5 and then
    // 2 of one kind appear as 5.
    for (const auto& loot : quest.loots)
        if (!finds.any([&](const auto& other) { return other->id == loot->id; })) finds.add(loot);
    return finds;
}

std::string questFacts::limitText(const Quest& quest) {
    return quest.teamCostMax == -1 ? Caption::Get("2_lobby_questInfo_teamCostUnlimit") : toText(quest.teamCostMax);
}

bool questFacts::isTeamAllowed(const Quest& quest, std::string_view teamType) {
    const auto team = ClientData::instance->chosenTeam(teamType);
    // A limit of -1 and a missing team both pass, and so does a cost that equals the limit.
    return quest.teamCostMax == -1 || !team || team->GetTotalCost() <= quest.teamCostMax;
}

int questFacts::affordableTimes(int cost) {
    // Rounded down: 25 points at a cost of 10 allow 2 times. The test also keeps a cost of 0 out
    // of the division.
    return cost <= 0 ? 0 : ClientData::instance->myProfile->GetActionPoint() / cost;
}

void questFacts::offerStamina(Callback<> recovered) {
    UIPopUp_::Open(
        Caption::Get("uipop_system"),
        Caption::Get("2_lobby_questInfo_restAPNotEnough") + "\n" + Caption::Get("2_lobby_recoverPoint_askAP"),
        [recovered] { UIRecoverPoint::Open(DefPointData::Type::ap, recovered); }, nullptr);
}
