#pragma once
#include "quests/quest_selector.h"

// The quests of one area, as a part of a festival's page, which decides what a touched quest does.
class MapSelector : public QuestSelector {
    COMPONENT(MapSelector, QuestSelector)
public:
    // Hands on the last argument whatever it does not enter itself.
    using SelectQuestCB = Callback<int, int, Callback<int, int>>;

    // Until its quests are there for the first time, what stands behind it stays in sight; then shownCB runs.
    void Setup(int areaID, SelectQuestCB selectQuestCB, Callback<> shownCB);
    void Refresh() { FetchProgress(); }
    void SelectQuest(int areaID, int questID) override;
    void Close_ForUI() override { Close(), closeCB(); }  // the festival's page goes on

protected:
    void onEnabled() override;
    Routine ProcessSelectorUI() override;

private:
    SelectQuestCB selectQuestCB;
    Callback<> shownCB;
    int shownArea = -1;
};
