#pragma once
#include "net/server_callbacks.h"
#include "quests/campaigns/ui_campaign_info.h"

class MiniGameComboCombatEnter;

// The page of the combo game's campaign: one's best values, and the places where it can be played.
class MiniGameComboCombatManager : public UICampaignInfo {
    COMPONENT(MiniGameComboCombatManager, UICampaignInfo)
public:
    SLOTS(MiniGameComboCombatEnter, stages);

    void EnterStage(const Text& difficulty);
    void ClickBtnTask() override;

protected:
    void query(const ServerCallbacks::callback_sro& reply) override;
    void RefreshUI() override;
    void SetupRankInfo() override;
};
