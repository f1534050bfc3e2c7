/*
 * Loads quests and answers questions about them for one area at a time. The lookups go through
 * loadArea, which has the area's file set up when another one is in memory and lays the server's
 * own quests over it while they apply. However quests come in, AutoSetup runs on them before the
 * indexes byArea and byQuest hand them out.
 */
#include "masterdata/battle_map_data.h"

#include "battle/battle_data_cache.h"
#include "core/time_period.h"
#include "masterdata/master_data_manager.h"
#include "net/battle_replies.h"
#include "net/server_clock.h"

using Quest = Shared<BattleMapData::Information>;

BattleMapData* BattleMapData::GetInstance() { return instanceOf<BattleMapData>(); }

bool BattleMapData::SetDataInfo(const std::string& json) {
    try {
        rows.load(json);
    } catch (const FormatError& error) {
        return logWarning(error.what()), false;
    }
    // Parameters and rewards are derived from the columns, so this has to follow the loading.
    for (const Quest& quest : rows.list()) quest->AutoSetup();
    return true;
}

bool BattleMapData::SetOneDataInfo(const Shared<APIData::OverwriteMapResult>& overwriteData) {
    // Nothing sent means nothing to replace, which counts as success.
    if (!overwriteData || overwriteData->mapData.empty()) return true;
    // Read into a table of its own, so that a format error leaves the quests in memory as they
    // were.
    MasterTable<Information> sent;
    try {
        sent.load(overwriteData->mapData);
    } catch (const FormatError& error) {
        return logWarning(error.what()), false;
    }
    List<Quest> quests = rows.list().copy();
    for (Quest& quest : quests.items()) {
        const auto twin = sent.list().find(
            [&](const Quest& s) { return s->areaID == quest->areaID && s->questID == quest->questID; });
        // Quests that were not sent keep their place. The other way round, a sent quest without a
        // counterpart in memory is not added.
        if (!twin) continue;
        quest = twin;
        quest->AutoSetup();
    }
    rows.use(quests);
    return true;
}

// Brings the area's quests into memory; false when the server's own map for it cannot be read.
bool BattleMapData::loadArea(int areaID, Area area) {
    if (!area) area = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    // For an unknown area nothing is loaded, and the caller's lookup runs on the quests in memory.
    if (!area) return true;
    const auto& sent = BattleDataCache::overwriteRes;
    if (BattleDataCache::isOverwriteRes && sent && sent->areaID == areaID && !sent->mapData.empty()) {
        // The file comes first because the sent quests only replace those already there. This is
        // repeated at each question while the server's map applies.
        MasterDataManager::instance->SetupMap(area->mapName);
        if (!SetOneDataInfo(sent)) return false;
        markMapName = "";  // the next question about any area reads its file again
    } else if (markMapName != area->mapName) {
        MasterDataManager::instance->SetupMap(area->mapName);
    }
    return true;
}

List<Quest> BattleMapData::GetDataInfos(int areaID, Area areaInfo) {
    return loadArea(areaID, areaInfo) ? byArea.all(areaID) : nullptr;
}

Quest BattleMapData::GetDataInfo(int areaID, int questID, Area areaInfo) {
    return loadArea(areaID, areaInfo) ? byQuest.find(areaID, questID) : nullptr;
}

Quest BattleMapData::GetDataInfo_FirstQuest(int areaID, Area areaInfo) {
    return loadArea(areaID, areaInfo) ? byQuest.find(areaID) : nullptr;
}

std::string BattleMapData::GetQuestName(int areaID, int questID) {
    const auto quest = GetDataInfo(areaID, questID);
    return quest ? quest->GetName() : "";
}

bool BattleMapData::IsAvailableQuest(int areaID, int questID) const {
    // With no quests in memory there is nothing to judge by, and the quest counts as available.
    if (rows.list().empty()) return true;
    const DateTime now = ServerClock::serverTime();
    // Several rows may share area and number; the first whose period includes the server's time
    // decides.
    const auto open =
        byQuest.all(areaID, questID).find([&](const Quest& q) { return q->time()->IsInTime(now, false); });
    return open && open->CanOpenQuest(nullptr, false);
}

Quest BattleMapData::GetFirstMatchFilterQuest(int filter, const List<Quest>& list) const {
    return list.find([&](const Quest& quest) { return quest->filter == filter; });
}

List<int> BattleMapData::GetMapFilterList(const List<Quest>& list) {
    List<int> filters;
    // Keeps the order of first appearance: filters 2, 1, 2 give 2, 1.
    for (const Quest& quest : list)
        if (!filters.contains(quest->filter)) filters.add(quest->filter);
    return filters;
}

bool BattleMapData::IsPreBattleeAllPassed(const QuestsByArea& preBattle, const QuestProgress& progress) {
    for (const auto& [area, quests] : preBattle) {
        // An area without quest numbers is a mistake in the data. It is logged and keeps the
        // condition unmet instead of being skipped.
        if (quests.empty()) return logError("must give questID at area key: " + area), false;
        if (!allPassed(progress, area, quests)) return false;
    }
    return true;
}
