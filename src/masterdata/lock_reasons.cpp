/*
 * Builds the text that tells a player why something is locked, one reason after another in the
 * same object. Outside the period, checkTime sets isLocked and adds a reason; addQuests only adds
 * text and leaves the flag as it is. Both go through add, which keeps the lines apart.
 */
#include "masterdata/lock_reasons.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/number.h"
#include "masterdata/battle_map_data.h"
#include "net/server_clock.h"

void LockReasons::add(const std::string& reason) {
    if (!text.empty() && !reason.empty()) text += "\n";
    text += reason;
}

void LockReasons::checkTime(const TimePeriod& time) {
    const DateTime now = ServerClock::serverTime();
    if (time.IsInTime(now, false)) return;
    isLocked = true;
    // Outside the period means over or not yet begun, and each has its own caption.
    add(time.IsExpiredTime(now) ? time.GetTC_DateEnd(Caption::Get("2_lobby_areaLock_time_end"), 0)
                                : time.GetTC_DateBegin(Caption::Get("2_lobby_areaLock_time")));
}

void LockReasons::addQuests(const QuestsByArea& needed, bool alsoWithoutNames, const Wanted& wanted) {
    std::string areaName, questName;
    for (const auto& [areaID, quests] : needed) {
        if (quests.empty() || !wanted(areaID, quests)) continue;
        const int id = numberOr(areaID, -1);
        const auto area = BattleAreaData::GetInstance()->GetDataInfo(id);
        const auto quest = area ? BattleMapData::GetInstance()->GetDataInfo(id, quests[0], area) : nullptr;
        if (!quest) continue;
        areaName = area->GetName();
        questName = quest->GetName();
        break;
    }
    if (!alsoWithoutNames && (areaName.empty() || questName.empty())) return;
    // The size counts skipped entries too: with three areas needed and only one of them known, the
    // plural caption appears with that one's names.
    add(Caption::Get(needed.size() == 1 ? "2_lobby_areaLock_preBattle" : "2_lobby_areaLock_preBattles", areaName,
                     questName));
}
