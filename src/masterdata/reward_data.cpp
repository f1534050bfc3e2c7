/*
 * Finds rewards by type in two tables, one for points and one for ranks. Points do not name a tier
 * directly: an experience curve turns them into a level first, and that level picks the tier.
 */
#include "masterdata/reward_data.h"

#include "core/language_loader.h"
#include "masterdata/exp_curve_data.h"

DEFINE_RECORD(RewardPointData::Information)

RewardPointData* RewardPointData::GetInstance() { return instanceOf<RewardPointData>(); }
void RewardPointData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<RewardPointData::Information>> RewardPointData::GetDataInfos(std::string_view type) const {
    return byType.all(type);
}

Shared<RewardPointData::Information> RewardPointData::GetDataInfo(std::string_view type, int point) const {
    const auto tiers = GetDataInfos(type);
    if (tiers.empty()) return nullptr;
    // Only the first tier's curve is read, so the tiers of a type must share one.
    const int level = ExpCurveData::GetInstance()->GetLevelByExp(point, tiers[0]->curve);
    const auto reached = tiers.find([&](const auto& tier) { return tier->level == level; });
    // A level without a tier of its own also ends here: with tiers for levels 1, 2 and 4 in that
    // order, level 3 gives the tier of level 4.
    return reached ? reached : tiers.back();
}

std::string RewardPointData::Information::GetRankName() const {
    return LanguageLoader::GetInstance()->GetCaption(rank);
}

DEFINE_RECORD(RewardRankData::Information)

RewardRankData* RewardRankData::GetInstance() { return instanceOf<RewardRankData>(); }
void RewardRankData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<RewardRankData::Information>> RewardRankData::GetDataInfos(std::string_view type) const {
    return byType.all(type);
}
