/*
 * Converts between total experience and level, and measures progress within a level. Experience is
 * looked up in the rows ordered by total, a level in the index by level, and the progress methods
 * combine both directions. The table must be loaded first; without rows for a curve the lookups
 * warn and fall back to level 1 or total 0.
 */
#include "masterdata/exp_curve_data.h"

DEFINE_RECORD(ExpCurveData::Information)

ExpCurveData* ExpCurveData::GetInstance() { return instanceOf<ExpCurveData>(); }
void ExpCurveData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<ExpCurveData::Information>> ExpCurveData::GetDataInfos(int curve) const {
    auto found = byTotal.all(curve);
    if (found.empty()) logWarning("Missing ExpCurve Information: " + toText(curve));
    return found;
}

// With totals 100 for level 1 and 250 for level 2, experience 99 gives level 1, 100 gives level 2,
// and 250 or more gives level 3, one past the last row.
int ExpCurveData::GetLevelByExp(int totalExp, int curve) const {
    const auto steps = byTotal.entries(curve);
    if (steps.empty()) logWarning("Missing ExpCurve Information: " + toText(curve));
    if (steps.empty() || totalExp < 0) return 1;
    const auto step = std::ranges::find_if(steps, [&](const auto& s) { return totalExp < std::get<1>(s.key); });
    return step == steps.end() ? rows.list()[steps.back().place]->level + 1 : rows.list()[step->place]->level;
}

// A level above the last row gets the last total. Level 0 without a row gets 0, which lets the
// progress methods ask for level - 1 at level 1.
int ExpCurveData::GetTotalExpByLevel(int level, int curve) const {
    const auto steps = byTotal.entries(curve);
    if (steps.empty()) return logWarning("Missing ExpCurve Information: " + toText(curve)), 0;
    if (const auto found = byLevel.find(curve, level)) return found->totalExperience;
    const auto& last = rows.list()[steps.back().place];
    return last->level < level ? last->totalExperience : 0;
}

int ExpCurveData::GetExpOfNowLevel(int curve, int experience, int level) const {
    if (curve == -1) curve = 0;
    if (level == -1) level = GetLevelByExp(experience, curve);
    return experience - GetTotalExpByLevel(level - 1, curve);
}

int ExpCurveData::GetExpOfNextLevel(int curve, int experience, int level) const {
    if (curve == -1) curve = 0;
    if (level == -1) level = GetLevelByExp(experience, curve);
    return GetTotalExpByLevel(level, curve) - GetTotalExpByLevel(level - 1, curve);
}

// With totals 100 and 250, experience 130 is in level 2: 30 / 150 + 2 - 1 = 1.2.
double ExpCurveData::GetNowLevelRatioByExp(int curve, int experience, int level) const {
    if (curve == -1) curve = 0;
    if (level == -1) level = GetLevelByExp(experience, curve);
    return double(GetExpOfNowLevel(curve, experience, level)) / double(GetExpOfNextLevel(curve, experience, level)) +
           level - 1;
}
