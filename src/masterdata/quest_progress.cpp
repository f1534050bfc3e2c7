/*
 * Looks up stars in two steps, by area and then by quest id as text, and calls a quest passed when
 * that list has entries.
 */
#include "masterdata/quest_progress.h"

#include "engine/text/number.h"
#include "net/client_data.h"

List<int> starsOf(const QuestProgress& progress, std::string_view area, int quest) {
    const QuestProgress& known = progress == nullptr ? ClientData::instance->myQuestProgress : progress;
    const auto* quests = known.find(area);
    return quests ? quests->get(toText(quest)) : List<int>();
}

bool allPassed(const QuestProgress& progress, std::string_view area, const List<int>& quests) {
    // An empty list of quests counts as all passed.
    return !quests.any([&](int quest) { return starsOf(progress, area, quest).empty(); });
}
