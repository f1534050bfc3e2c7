/*
 * Loads the areas and decides which of them are open to the player. Two questions are kept apart:
 * IsAvailableArea gives a plain yes or no from period and required quests, while GetLockStatus
 * also looks at the player's level and collects the texts that explain a lock. Both judge the
 * quests through CanOpenArea.
 */
#include "masterdata/battle_area_data.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "masterdata/lock_reasons.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/user_info.h"

using Information = BattleAreaData::Information;

DEFINE_RECORD(TransformOffset)
DEFINE_RECORD(BattleAreaData::Information)

BattleAreaData* BattleAreaData::GetInstance() { return instanceOf<BattleAreaData>(); }

bool BattleAreaData::SetDataInfo(const std::string& json) {
    try {
        // An empty text is handed to the table as well, but the result is then false, as it is for
        // a format error.
        rows.load(json);
        return !json.empty();
    } catch (const FormatError& error) {
        return logWarning(error.what()), false;
    }
}

Shared<Information> BattleAreaData::GetDataInfo(int areaID) const { return byId.find(areaID); }

bool BattleAreaData::IsAvailableArea(int areaID) const {
    const DateTime now = ServerClock::serverTime();
    // An id may have several rows with different periods. The first one whose period includes the
    // server's time is taken, and its quests alone decide.
    const auto open = byId.all(areaID).find([&](const auto& area) { return area->time()->IsInTime(now, false); });
    return open && open->CanOpenArea();
}

std::string BattleAreaData::GetAreaName(int areaID) const {
    const auto area = GetDataInfo(areaID);
    return area ? area->GetName() : "";
}

// Takes the row that the category index finds, without comparing ids or periods itself; -1 when
// there is none.
int BattleAreaData::GetLatestAreaByCategory(Information::Category category) const {
    const auto area = byCategory.find(category);
    return area ? area->id : -1;
}

bool Information::CanOpenArea(const QuestProgress& progress) const {
    for (const auto& [area, quests] : preBattle)
        if (!allPassed(progress, area, quests)) return false;
    return true;
}

void Information::GetLockStatus(Text& lockReason, bool& isLock) const {
    LockReasons reasons;
    reasons.checkTime(*time());
    // Without a profile the player counts as level 1, so an area that asks for level 2 is locked
    // and one that asks for 1 is not.
    const auto& player = ClientData::instance->myProfile;
    if ((player ? player->GetLevel() : 1) < level) {
        reasons.isLocked = true;
        reasons.add(Caption::Get("2_lobby_areaLock_level", level));
    }
    // The checks do not stop at the first failure, so the text can name several reasons at once.
    if (!CanOpenArea()) {
        reasons.isLocked = true;
        reasons.addQuests(preBattle, true, [](const Text&, const List<int>&) { return true; });
    }
    lockReason = reasons.text;
    isLock = reasons.isLocked;
}

std::string Information::GetCategory(Category c) {
    switch (c) {
        case Category::MAIN: return "tab_0";
        case Category::OTHER: return "tab_1";
        case Category::EVENT: return "tab_2";
        default: return "";
    }
}

// Reverses the function above by trying its results, so the tab names stand in one place. "tab_1"
// gives OTHER; an unknown text gives NONE.
Information::Category Information::GetCategory(std::string_view t) {
    for (const Category c : {Category::MAIN, Category::OTHER, Category::EVENT})
        if (t == GetCategory(c)) return c;
    return Category::NONE;
}
