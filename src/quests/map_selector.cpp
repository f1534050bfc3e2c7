/*
 * Keeps the quests out of sight until those of the wanted area are built, then reports it through
 * shownCB. shownArea remembers which area the list holds, so enabling it again for that area shows
 * the old list at once while the progress is fetched.
 */
#include "quests/map_selector.h"

DEFINE_COMPONENT(MapSelector)

void MapSelector::Setup(int areaID, SelectQuestCB callback, Callback<> shown) {
    specifyArea = areaID;
    selectQuestCB = std::move(callback), shownCB = std::move(shown);
    object().active(true);
}

void MapSelector::onEnabled() {
    questSide->active(shownArea == specifyArea);
    if (questSide->active()) shownCB();
    FetchProgress();
}

Routine MapSelector::ProcessSelectorUI() {
    co_await SetupQuestList();
    RefreshAreaUI(BattleAreaData::GetInstance()->GetDataInfo(specifyArea));
    shownArea = specifyArea;
    questSide->active(true);
    shownCB();
}

void MapSelector::SelectQuest(int areaID, int questID) {
    // Named with its class, or the call would come back to this override.
    selectQuestCB(areaID, questID, On(this, [this](int area, int quest) { QuestSelector::SelectQuest(area, quest); }));
}
