#include "quests/map_selector.h"

DEFINE_COMPONENT(MapSelector)

void MapSelector::Setup(int areaID, SelectQuestCB callback) {
    specifyArea = areaID;
    selectQuestCB = std::move(callback);
    object().active(true);
}

Routine MapSelector::ProcessSelectorUI() {
    co_await SetupQuestList();
    RefreshAreaUI(BattleAreaData::GetInstance()->GetDataInfo(specifyArea));
}

void MapSelector::SelectQuest(int areaID, int questID) {
    selectQuestCB(areaID, questID, On(this, [this](int area, int quest) { QuestSelector::SelectQuest(area, quest); }));
}
