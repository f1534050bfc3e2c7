#pragma once
#include <functional>
#include <string>

#include "masterdata/quest_progress.h"

class TimePeriod;

// Gathers why an area or a quest is locked, one reason a line.
struct LockReasons {
    bool isLocked = false;
    std::string text;

    void add(const std::string& reason);  // an empty one adds nothing
    void checkTime(const TimePeriod& time);
    // Names the area and the first quest of the first entry that is known and wanted; empty names when there is none.
    using Wanted = std::function<bool(const Text& area, const List<int>& quests)>;
    void addQuests(const QuestsByArea& needed, bool alsoWithoutNames, const Wanted& wanted);
};
