// What the player has done, and what that allows.
#include "engine/base/empty.h"
#include "engine/frame/stamp.h"
#include "engine/text/number.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/def_point_data.h"
#include "net/benefit.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/server_api.h"
#include "net/task_progress.h"
#include "net/user_info.h"

// Passed means that the quest has an entry under its area; an unknown area or quest reads as
// empty, so as not passed.
bool ClientData::IsPassedBattle(int area, int quest) const {
    return !myQuestProgress.get(toText(area)).get(toText(quest)).empty();
}

bool ClientData::HasFlag(std::string_view flag) const { return flags.contains(flag); }

// Nothing is added to flags here: the news comes with the reply, so HasFlag can still be false
// right after this call.
void ClientData::SetFlag(const Text& flag) {
    if (HasFlag(flag)) return;
    ServerAPI::SetFlag(flag, [](const Shared<ServerResponseObject>& reply) {
        ServerAPI::ProcessUpdateUserData(reply, true, [](bool isFailed, int errorCode, auto...) {
            if (isFailed) logWarning(format("SetFlag response failed. errorCode={0}", errorCode));
        });
    });
}

Shared<TaskProgress> ClientData::GetTaskProgress(int id) const {
    return myTask.find([&](const Shared<TaskProgress>& task) { return task->id == id; });
}

int ClientData::GetPlayLogCount(std::string_view key) const {
    const Shared<PlayLog> log = playLogs.find([&](const Shared<PlayLog>& l) { return l->key == key; });
    return log ? log->counter : 0;
}

int ClientData::GetAPInterval() {
    const auto ap = DefPointData::GetInstance()->GetDataInfo(UserInfo::AP_KEY);
    return ap ? ap->recover_value : 180;
}

// Each incoming entry is offered to the held ones until one's Copy accepts it, and is added when
// none does. Held entries that the list doesn't mention stay.
void ClientData::UpdateExpeditionList(const List<Shared<Expedition>>& list, int64_t updateTicks) {
    if (myExpedition == nullptr) myExpedition = kEmpty;
    for (const Shared<Expedition>& incoming : list)
        if (!myExpedition.any([&](const Shared<Expedition>& held) { return held->Copy(incoming); }))
            myExpedition.add(incoming);
    // -1 asks for a stamp made here; the stamp is set even when the list is empty.
    SetUpdateTime("Expedition", updateTicks == -1 ? newStamp() : updateTicks);
}

Shared<Benefit> ClientData::GetBenefitByID(int id) const {
    return benefit.find([&](const Shared<Benefit>& b) { return b->id == id; });
}

namespace {
// A filled list outranks the single target: with {3, 5} and target 7, 5 is meant and 7 isn't.
// Without a list, a target of -1 means everything.
bool isMeant(int wanted, const List<int>& targets, int target) {
    if (wanted == -1) return true;
    return targets.empty() ? target == -1 || target == wanted : targets.contains(wanted);
}

// Instead of single quests, a benefit can be for a tab of all areas of a category.
bool isMeantByMap(const Benefit& benefit, int areaID, int questID) {
    if (benefit.category <= 0 || benefit.filter == -1) return false;
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    if (!area || int(area->category) != benefit.category) return false;
    // When any quest will do, the area's category is enough.
    if (questID == -1) return true;
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(areaID, questID);
    return quest && quest->filter == benefit.filter;
}
}  // namespace

List<Shared<Benefit>> ClientData::GetBenefit(std::string_view condition, std::string_view paramType, int param1,
                                             int param2) const {
    List<Shared<Benefit>> found;
    for (const Shared<Benefit>& b : benefit) {
        if (b->condition != condition || b->paramType != paramType) continue;
        // With -1 for param1, param2 isn't looked at on this path; area 3 with quest -1 still
        // needs the area to match.
        const bool isDirect =
            isMeant(param1, b->paramArray1, b->param1) && (param1 == -1 || isMeant(param2, b->paramArray2, b->param2));
        if (isDirect || isMeantByMap(*b, param1, param2)) found.add(b);
    }
    return found;
}

// Unlike in isMeant, only a null list leaves the area or quest open; a list that is empty but not
// null allows no id except -1. The three tests must hold for one and the same benefit, whatever
// its condition.
bool ClientData::IsBonusCard(int cardID, int areaID, int questID) const {
    const auto allows = [](const List<int>& ids, int id) { return id == -1 || ids == nullptr || ids.contains(id); };
    return benefit.any([&](const Shared<Benefit>& b) {
        return allows(b->paramArray1, areaID) && allows(b->paramArray2, questID) && b->paramArray4.contains(cardID);
    });
}
