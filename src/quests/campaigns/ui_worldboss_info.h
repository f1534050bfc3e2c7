#pragma once
#include "quests/campaigns/ui_campaign_info.h"

class RefreshButton;
class UIProgressBar;

// The page of a boss whom all players fight together: what is left of him, and what his fall brings.
class UIWorldbossInfo : public UICampaignInfo {
    COMPONENT(UIWorldbossInfo, UICampaignInfo)
public:
    SLOTS(Object, hpTypeTarget);  // variants of how one stands, named by the boss's bossHPType
    SLOT(UICard, bossCard);
    SLOT(UIProgressBar, bossHP);
    SLOT(UILabel, bossHP_max);
    SLOT(UILabel, bossHP_now);
    SLOT(BaseUITable, breakGiftGrid);
    SLOT(Object, lastBlow);  // holds the next with its title
    SLOT(UITemplateCard, killerGift);
    SLOT(RefreshButton, refreshThings);
    OPERATION(EnterBattle)

    Shared<CampaignInfo> campaign() const override;
    void EnterBattle() { EnterPVE(0); }  // the server knows the boss's quest

protected:
    void RefreshUI() override;
    void Refreshed() override;

private:
    bool isRunning() const;
    void showLife();
    void showGifts();
    void playOpening();
};
