#pragma once
#include "lobby/command_manager.h"
#include "ui/pages/ui_view_flow.h"

class MapSelector;
class UICampaignInfo;

// A campaign's page together with the map of its quests; one of them is shown.
class UICampaignQuest : public UIViewFlow, public CommandTarget {
    COMPONENT(UICampaignQuest, UIViewFlow)
public:
    SLOT(UICampaignInfo, campaignUI);
    SLOT(MapSelector, questUI);
    OPERATION(EnterMapMode)
    OPERATION(BackActivityMode)

    void Preset(const CommandData& command) override;
    void EnterMapMode();
    void BackActivityMode();
    void RefreshMap();  // after something has changed there
    void Close() override;

private:
    void SelectQuest(int areaID, int questID, const Callback<int, int>& baseSelectQuest);
};
