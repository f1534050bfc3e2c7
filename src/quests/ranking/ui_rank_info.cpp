/*
 * Shows one standing, a player's or a knight order's, on a set of labels. Setup stores the row,
 * clears the one of the other kind and calls show, which refreshes at once if the object is on and
 * otherwise switches it on and leaves the refresh to onEnabled. RefreshUI then picks the path: an
 * order fills only the figures that both kinds share, a player also gets tier, combo and kills,
 * and without a row there are dashes and zeros.
 */
#include "quests/ranking/ui_rank_info.h"

#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/serial_data_info.h"
#include "net/campaign_info.h"
#include "net/ranking.h"

DEFINE_COMPONENT(UIRankInfo)

Ref<UIRankInfo> UIRankInfo::choose(const List<Slot<Object>>& uiByType, const CampaignInfo& campaign) {
    const auto named = [&](const std::string& name) {
        return uiByType.find([&](const Slot<Object>& variant) { return variant->name() == name; });
    };
    Slot<Object> chosen = named(format("{0}_{1}", campaign.type, campaign.bossHPType));
    if (!chosen) chosen = named("normal_0");
    // Also switches the other variants off, so an object that is reused for another campaign does
    // not keep its old variant beside the new one.
    for (const auto& variant : uiByType) variant->active(variant == chosen);
    return chosen->get<UIRankInfo>();
}

void UIRankInfo::Setup(Shared<Ranking> row, const Text& type) {
    // The other row has to go: RefreshUI looks at knightRanking first, so an order left from an
    // earlier Setup would hide the player.
    myRanking = std::move(row), knightRanking = nullptr;
    rewardPointType = type;
    show();
}

void UIRankInfo::Setup(Shared<RankingKnight> row, const Text& type) {
    knightRanking = std::move(row), myRanking = nullptr;
    rewardPointType = type;
    show();
}

void UIRankInfo::show() {
    if (isOn()) return RefreshUI();
    object().active(true);
}

void UIRankInfo::RefreshUI() {
    if (knightRanking) return showRow(*knightRanking);
    if (!myRanking) return showNothing();
    showRow(*myRanking);
    showTier(*myRanking);
    highestCombo->text(myRanking->highestCombo);
    highestKill->text(myRanking->highestKill);
}

static std::string changeSince(int lastRank, int rank) {
    if (rank <= 0) return "";  // lost his place: that is no rise
    if (lastRank > 0 && rank < lastRank) return Caption::Get("20_ranking_hint_rising");
    if (lastRank > 0 && lastRank < rank) return Caption::Get("20_ranking_hint_declining");
    // Here the rank is above 0. From 8 to 5 is rising, from 5 to 8 declining, from 0 to 5 new, and
    // 5 to 5 leaves the hint empty.
    return lastRank == 0 && rank > 0 ? Caption::Get("20_ranking_hint_new") : "";
}

// Reads only members that both row types have, so it compiles for either.
template <class Row>
void UIRankInfo::showRow(const Row& row) {
    point->text(format("{0:#,0}", row.point));
    highestPoint->text(format("{0:#,0}", row.highestPoint));
    totalPoint->text(format("{0:#,0}", row.totalPoint));
    // 500 points with a best of 500 show the hint; 0 of 0 is no record.
    isMyHighestPointHint->active(row.point > 0 && row.point >= row.highestPoint);
    ranking->text(row.rank > 0 ? format("{0:#,0}", row.rank) : "?");
    if (showRankingChange) lastRankingHint->text(changeSince(row.lastRank, row.rank));
}

void UIRankInfo::showTier(const Ranking& row) {
    const ExpCurveData& curves = *ExpCurveData::GetInstance();
    const RewardPointData& tiers = *RewardPointData::GetInstance();
    const auto tier = tiers.GetDataInfo(rewardPointType, row.point);
    // False below the first tier as well as at the top one. The bar and the hints are then
    // switched off.
    const bool hasNext = tier && tier->level < row.GetRewardPointMax();
    // A tier starts at the total of the level before it, so the total of its own level is where
    // the next tier starts.
    const int next = hasNext ? curves.GetTotalExpByLevel(tier->level, tier->curve) : 0;
    const double level = hasNext ? curves.GetNowLevelRatioByExp(tier->curve, row.point) : 0;

    rank->text(tier ? tier->GetRankName() : "");
    SerialDataInfo::GetSprite(rankIcon, tier ? tier->atlasName : Text(""), tier ? tier->iconName : Text(""));
    pointBar->object().active(hasNext);
    // Only the fraction counts as progress within the tier: 3.25 gives 0.25.
    pointBar->value(float(level - std::trunc(level)));
    nextPointLabel->text(format("{0:#,0}", next));
    nextPointThresoldLabel->text(Caption::Get("20_ranking_toNext", next - row.point));
    for (const auto& hint : hasNextPointHint) hint->active(hasNext);
    // The best score can lie in a higher tier than the present points, so it needs its own lookup.
    if (const auto best = tiers.GetDataInfo(rewardPointType, row.highestPoint)) highestRank->text(best->GetRankName());
}

void UIRankInfo::showNothing() {
    for (const auto& label : {point, highestPoint, totalPoint}) label->text("0");
    for (const auto& label : {rank, highestRank, ranking}) label->text("-");
    isMyHighestPointHint->active(false);
    rankIcon->spriteName("");
    lastRankingHint->text("");
    pointBar->object().active(false);
    for (const auto& hint : hasNextPointHint) hint->active(false);
}
