#pragma once
#include "engine/scene/slot.h"
#include "engine/task/routine.h"
#include "lobby/command_data.h"

class BaseUITable;
class CampaignButton;
class OpenWebviewButton;
class UIBenefitList;
class UILabel;

// What is on now, in the hall: campaigns, passes with missions or calendars of their own, and packs that are sold for a
// short time.
class LobbyCampaignUI : public Component {
    COMPONENT(LobbyCampaignUI, Component)
public:
    SLOT(CampaignButton, autoCampaign_main);  // the first campaign
    SLOT(BaseUITable, autoCampaign_table);    // the others
    SLOT(Object, taskGroupEntrance);
    SLOT(BaseUITable, qualify_table);
    SLOT(UIBenefitList, benefitList);
    SLOT(BaseUITable, cashier_view);  // what else the cashier recommends
    SLOT(OpenWebviewButton, spPack);  // the pack that leaves first
    SLOT(UILabel, spPackTime);

    void RefreshUI();
    static List<Text> GetActiveCampaignInfoKeysWhichSortByOrder();
    static List<Shared<CommandData>> passes();
    static List<Shared<CommandData>> recommended();

protected:
    void onCreated() override;
    void onEnabled() override { RefreshUI(); }

private:
    Routine fill();
    void showPack();
    Task filling;
};
