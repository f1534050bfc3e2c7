#pragma once
#include "ui/pages/ui_view_flow.h"

class MyUnitSprite;
class UIItem;
class UILabel;
class UIRankInfo;
class UIRankList;
class UIRewardPointList;
class UIRewardRankList;
class UITab;
struct CampaignInfo;
struct Ranking;
struct RankingKnight;

// The ranking of a campaign: how the player stands, what steps and places bring, and who else is in it.
class UICampaignRankReward : public UIViewFlow {
    COMPONENT(UICampaignRankReward, UIViewFlow)
public:
    SLOT(UILabel, title);
    SLOT(UITab, tabs);
    SLOTS(Object, uiByType);  // see UIRankInfo::choose
    SLOT(UIRewardPointList, list_pointReward);
    SLOT(UIRewardRankList, list_rankReward);
    SLOT(UIRankList, list_rank);
    SLOT(UIItem, spItem);  // the campaign's own currency
    SLOT(MyUnitSprite, hero);

    static void Open(Shared<Ranking> ranking, Shared<CampaignInfo> campaign);
    void Close() override;

protected:
    void onEnabled() override;
    void Initialize(Shared<CampaignInfo> campaign);
    virtual List<Text> tabKeys() const;  // in captions and here: "points", "places", "players"
    virtual const Text& rankRewardType() const;
    virtual void SetupRankInfo(UIRankInfo& info) const;

    Shared<CampaignInfo> campaignInfo;

private:
    void showTab();

    Shared<Ranking> ranking;
};

// The same for knight orders.
class UICampaignRankReward_knight : public UICampaignRankReward {
    COMPONENT(UICampaignRankReward_knight, UICampaignRankReward)
public:
    static void OpenKnight(Shared<RankingKnight> ranking, Shared<CampaignInfo> campaign);

protected:
    List<Text> tabKeys() const override { return {"places", "players"}; }
    const Text& rankRewardType() const override;
    void SetupRankInfo(UIRankInfo& info) const override;

private:
    Shared<RankingKnight> knightRanking;
};
