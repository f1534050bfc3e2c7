/*
 * Adds the ranking to the result page: points before, gained and after, and the tier they reach.
 * Each way to show the page lets the base class fill and open it first, then showPoints writes its
 * own labels. The version with isAutoContinuous goes through Initialize_PVE and so gets its points
 * there.
 */
#include "battle/result/ui_battle_res_playercpu.h"

#include <cmath>

#include "core/client_config.h"
#include "engine/text/format.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/serial_data_info.h"
#include "net/client_data.h"
#include "net/ranking.h"

DEFINE_COMPONENT(UIBattleRes_Playercpu)

void UIBattleRes_Playercpu::Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                                       Callback<> cb) {
    UIBattleRes::Initialize(titleKey, settle, memberList, std::move(cb));
    showPoints(settle);
}

// Another battle of the same kind.
void UIBattleRes_Playercpu::Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                                       Callback<> cb, Callback<> autoNext, bool) {
    Initialize_PVE(titleKey, settle, memberList, std::move(cb), std::move(autoNext));
}

void UIBattleRes_Playercpu::Initialize_PVE(const Text& titleKey, const Result& settle, const List<Text>& memberList,
                                           Callback<> cb, Callback<> autoNext) {
    UIBattleRes::Initialize_PVE(titleKey, settle, memberList, std::move(cb), std::move(autoNext));
    showPoints(settle);
}

void UIBattleRes_Playercpu::showPoints(const Result& settle) {
    // Also reached when the base class has already left the page for want of a settlement.
    if (!settle || settle->ranking_type.empty()) return;
    const auto ranking = ClientData::GetRanking(settle->ranking_type, settle->ranking_id);
    // No ranking yet, or a negative number of points, counts as 0: -1 and a gain of 45 give 0 and
    // 45.
    const int before = ranking ? std::max(ranking->point, 0) : 0, after = before + settle->point;
    point_before->text(format("{0:#,0}", before));
    // A loss brings its own minus sign from the number; a plus has to be added.
    point_add->text((settle->point >= 0 ? "+" : "") + format("{0:#,0}", settle->point));
    point_after->text(format("{0:#,0}", after));
    const auto tier = RewardPointData::GetInstance()->GetDataInfo(settle->ranking_rewardPointType, after);
    if (!tier) return;
    rank->text(tier->GetRankName());
    SerialDataInfo::GetSprite(Ref<UISprite>(rankIcon), tier->atlasName, tier->iconName);
    if (ranking && tier->level >= ranking->GetRewardPointMax()) return;  // there is no higher one
    // The whole part is the level, the rest fills the bar: 3.25 shows a quarter.
    const double level = ExpCurveData::GetInstance()->GetNowLevelRatioByExp(tier->curve, after);
    point_bar->value(float(level - std::floor(level)));
}
