#pragma once
#include "engine/scene/slot.h"

class UILabel;
class UIProgressBar;
class UISprite;
struct CampaignInfo;
struct Ranking;
struct RankingKnight;

// How a player or a knight order stands in a ranking: on the pieces `standing` and `contender`, or on any object whose
// parts bear the names of the slots.
//
//   <standing name="rankInfo" component="UIRankInfo"/>
//   rankInfo->Setup(ClientData::GetRanking(type, campaign->id), campaign->rewardPointType);
class UIRankInfo : public Component {
    COMPONENT(UIRankInfo, Component)
public:
    SLOT(UILabel, point);
    SLOT(UILabel, highestPoint);
    SLOT(Object, isMyHighestPointHint);
    SLOT(UILabel, totalPoint);
    SLOT(UILabel, ranking);
    SLOT(UILabel, lastRankingHint);
    FIELD(bool, showRankingChange) = true;
    SLOT(UILabel, highestCombo);
    SLOT(UILabel, highestKill);
    // The reward tier that the points have reached, and the next one. Knight orders have none.
    SLOT(UILabel, rank);
    SLOT(UISprite, rankIcon);
    SLOT(UILabel, highestRank);
    SLOT(UIProgressBar, pointBar);
    SLOT(UILabel, nextPointLabel);
    SLOT(UILabel, nextPointThresoldLabel);
    SLOTS(Object, hasNextPointHint);

    // Also shows it. None: not ranked yet.
    void Setup(Shared<Ranking> row, const Text& rewardPointType);
    void Setup(Shared<RankingKnight> row, const Text& rewardPointType);

    // Shows the variant that a campaign has in a list of them, named by its type and the boss's kind: "worldboss_1".
    // One without its own gets "normal_0".
    static Ref<UIRankInfo> choose(const List<Slot<Object>>& uiByType, const CampaignInfo& campaign);

protected:
    void onEnabled() override { RefreshUI(); }

private:
    void show();
    void RefreshUI();
    template <class Row>
    void showRow(const Row& row);
    void showTier(const Ranking& row);
    void showNothing();

    Shared<Ranking> myRanking;
    Shared<RankingKnight> knightRanking;
    Text rewardPointType;
};
