#pragma once
#include "quests/quest_selector.h"

// The quests of one area, as a part of a festival's page, which decides what a touched quest does.
class MapSelector : public QuestSelector {
    COMPONENT(MapSelector, QuestSelector)
public:
    // Hands on the last argument whatever it does not enter itself.
    using SelectQuestCB = Callback<int, int, Callback<int, int>>;

    void Setup(int areaID, SelectQuestCB selectQuestCB);
    void Refresh() { FetchProgress(); }
    void SelectQuest(int areaID, int questID) override;
    void Close_ForUI() override { Close(), closeCB(); }  // the festival's page goes on

protected:
    void onEnabled() override { FetchProgress(); }
    Routine ProcessSelectorUI() override;

private:
    SelectQuestCB selectQuestCB;
};
