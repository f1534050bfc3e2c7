// What a piece of equipment adds, by its own stats and by customisation.
#include <cmath>

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "engine/base/rounding.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_ability_data.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"

using Information = EquipmentData::Information;
using Stats = AbilityStatus::ForInt;

// Adds the equipment's own value and up to two curve points, then the share from enhancement. A
// point whose row is missing is simply left out. With own 100, points of 20 and 5,
// enhanceBonusRate 2 and enhance 10, the sum is 125 and ToInt receives 145.
int Information::baseStat(int own, int Stats::* stat, int enhance, int limit_now, int rare_now,
                          int enhanceBonus) const {
    const auto* curves = CurveAbilityData::GetInstance();
    int sum = own;
    if (const auto point = curves->GetDataInfo(type, rare_now, limit_now)) sum += (*point).*stat;
    // A value of -1 means there is no second curve. Here enhanceBonus takes the place that
    // limit_now has in the first lookup.
    if (abCurve_enhanceBonus != -1)
        if (const auto point = curves->GetDataInfo(abCurve_enhanceBonus, rare_now, enhanceBonus)) sum += (*point).*stat;
    // The test looks at the sum before enhancement, so a stat that the equipment lacks stays 0 at
    // every enhance level. One enhanceBonusRate serves all seven stats.
    return sum <= 0 ? 0 : BattleFormula::ToInt(enhanceBonusRate * enhance + sum);
}

// The field name is used twice: for the own value and for the member pointer that picks the same
// stat from a curve point. It must therefore be valid in both Information and Stats.
#define BASE_STAT(Name, stat)                                                                 \
    int Information::Name(int enhance, int limit_now, int rare_now, int enhanceBonus) const { \
        return baseStat(stat, &Stats::stat, enhance, limit_now, rare_now, enhanceBonus);      \
    }
BASE_STAT(GetHP, hp)
BASE_STAT(GetMP, mp)
BASE_STAT(GetATK, atk)
BASE_STAT(GetDEF, def)
BASE_STAT(GetAGI, agi)
BASE_STAT(GetMAG, mag)
BASE_STAT(GetMDEF, mdef)
#undef BASE_STAT

namespace {
// An own rate of 0 or less gives 0 whatever the enhance level, so enhancement cannot create a rate
// that the equipment does not have itself.
double enhancedRate(double own, double perEnhance, int enhance) {
    return own <= 0 ? 0 : BattleFormula::ToInt(own + perEnhance * enhance);
}
}  // namespace

double Information::GetCriRate(int enhance) const { return enhancedRate(criRate, criRateEnhanceBonusRate, enhance); }
double Information::GetCriRateReduce(int enhance) const {
    return enhancedRate(criRateReduce, criRateReduceEnhanceBonusRate, enhance);
}
double Information::GetCriDamageRate(int enhance) const {
    return enhancedRate(criDamageRate, criDamageRateEnhanceBonusRate, enhance);
}
double Information::GetCriDamageRateReduce(int enhance) const {
    return enhancedRate(criDamageRateReduce, criDamageRateEnhanceBonusRateReduce, enhance);
}
double Information::GetSkillPowerRate(int enhance) const {
    return enhancedRate(skillPowerRate, skillPowerRateEnhanceBonusRate, enhance);
}
double Information::GetSkillPowerRateReduce(int enhance) const {
    return enhancedRate(skillPowerRateReduce, skillPowerRateReduceEnhanceBonusRate, enhance);
}
double Information::GetDamageReduceRate(int enhance) const {
    return enhancedRate(damageReduceRate, damageReduceRateEnhanceBonusRate, enhance);
}
double Information::GetDamageReduceRateReduce(int enhance) const {
    return enhancedRate(damageReduceRateReduce, damageReduceRateReduceEnhanceBonusRate, enhance);
}
double Information::GetPenetrationReduce(int enhance) const {
    return enhancedRate(penetrationReduce, penetrationReduceEnhanceBonusRate, enhance);
}

// Only the seven basic stats depend on limit, rarity and enhanceBonus; the rates follow enhance
// alone. GetAbilityList reads its values from this record, so a stat that is not filled in here
// cannot show up there.
AbilityStatus::ForDouble Information::status(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    AbilityStatus::ForDouble s;
    s.hp = GetHP(enhance, limit_now, rare_now, enhanceBonus);
    s.mp = GetMP(enhance, limit_now, rare_now, enhanceBonus);
    s.atk = GetATK(enhance, limit_now, rare_now, enhanceBonus);
    s.def = GetDEF(enhance, limit_now, rare_now, enhanceBonus);
    s.agi = GetAGI(enhance, limit_now, rare_now, enhanceBonus);
    s.mag = GetMAG(enhance, limit_now, rare_now, enhanceBonus);
    s.mdef = GetMDEF(enhance, limit_now, rare_now, enhanceBonus);
    s.criRate = GetCriRate(enhance);
    s.criRateReduce = GetCriRateReduce(enhance);
    s.criDamageRate = GetCriDamageRate(enhance);
    s.criDamageRateReduce = GetCriDamageRateReduce(enhance);
    s.skillPowerRate = GetSkillPowerRate(enhance);
    s.skillPowerRateReduce = GetSkillPowerRateReduce(enhance);
    s.damageReduceRate = GetDamageReduceRate(enhance);
    s.damageReduceRateReduce = GetDamageReduceRateReduce(enhance);
    s.penetrationReduce = GetPenetrationReduce(enhance);
    return s;
}

// A max_enhance above 0 wins over the rarity rule. Otherwise, with a default of 20 and 10 per
// rarity, rarity 3 gives 20 + 10 * 2 - 1 = 39.
int Information::GetEnhanceMax(int limit_now, int rare_now) const {
    if (max_enhance > 0) return max_enhance;
    const auto* config = ConfigIntData::GetInstance();
    const int max = config->GetConfig("equipLvMax_rareUp_defaultLevelMax") +
                    config->GetConfig("equipLvMax_rareUp_levelAddPerRare") * (rare_now - 1) - 1;
    return max == -1 ? 0 : max;
}

Map<Text, int> Information::GetAbilityList(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    const AbilityStatus::ForDouble s = status(enhance, limit_now, rare_now, enhanceBonus);
    Map<Text, int> list;
    // The stats are read back by name, so each string must be one that GetAbility and
    // IsTargetAbilityDouble know.
    for (const char* stat : {"hp", "mp", "atk", "def", "mag", "mdef", "agi", "criRate", "criRateReduce",
                             "criDamageRate", "criDamageRateReduce", "skillPowerRate", "skillPowerRateReduce",
                             "damageReduceRate", "damageReduceRateReduce", "penetrationReduce"}) {
        const double value = s.GetAbility(stat);
        const bool isRate = AbilityStatus::IsTargetAbilityDouble(stat);
        // Rates are scaled by 100 for display. Rounding to two places first keeps tiny
        // floating-point errors of the product away from ToInt.
        const int shown = BattleFormula::ToInt(isRate ? roundTo(value * 100, 2) : value);
        // Zeros are left out, so the list can be empty. Negative values stay in; GetAbilityString
        // is what drops them.
        if (shown != 0) list.set(stat, shown);
    }
    return list;
}

std::string Information::GetAbilityString(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    std::string text;
    for (const auto& [stat, value] : GetAbilityList(enhance, limit_now, rare_now, enhanceBonus)) {
        if (value <= 0) continue;
        // Tests the text and not the position in the list, because the entries before this one may
        // have been skipped.
        if (!text.empty()) text += Caption::Get("ability_link_symbol");
        text += Caption::GetAbility(stat) + Caption::GetAbilityEnhance(value);
    }
    return text.empty() ? Caption::Get("2_lobby_character_equipEnhance_empty") : text;
}

// All four settings are needed. GetCustomizeAbility checks this first, which also gives
// CustomizeRandom a grade above 0 to divide by.
bool Information::CanCustomize() const {
    return max_customize > 0 && refineType_customize > 0 && grade_customize > 0 && !curveAbility_customize.empty();
}

// Either of the two ids is enough, but the refine types are needed in both cases.
bool Information::CanRefreshBuild() const {
    return (regachaID_prefix > 0 || regachaID_suffix > 0) && !refineType_regacha.empty();
}

// Slots are numbered from 1. One counts only when both its curve and its grade are stored, so the
// result can have gaps and each entry carries its own slot number.
List<Information::CustomizeSlot> Information::GetCustomized(const Asset& asset) const {
    List<CustomizeSlot> slots = kEmpty;
    for (int i = 1; i <= max_customize; i++) {
        const std::string curve = format(AttributeKey::Equip::customize_curveIndex, i);
        const std::string grade = format(AttributeKey::Equip::customize_grade, i);
        if (asset.IsAttributeExists(curve) && asset.IsAttributeExists(grade))
            slots.add({i, asset.GetAttribute(curve), asset.GetAttribute(grade)});
    }
    return slots;
}

// Finds the lowest slot not in use: with max_customize 3 and slots 1 and 3 taken it gives 2. Since
// slots start at 1, the 0 returned for a full asset cannot be mistaken for one.
int Information::GetFreeCustomize(const Asset& asset) const {
    const auto taken = GetCustomized(asset);
    for (int i = 1; i <= max_customize; i++)
        if (!taken.any([i](const CustomizeSlot& customized) { return customized.slot == i; })) return i;
    return 0;
}

Shared<AbilityStatus::ForDouble> Information::GetCustomizeAbility(const Asset& asset) const {
    return GetCustomizeAbility(asset.rare, GetCustomized(asset));
}

// Returns null when the equipment cannot be customised at all, but a record without additions when
// it can and no slot contributes. Callers must tell the two apart.
Shared<AbilityStatus::ForDouble> Information::GetCustomizeAbility(int rare,
                                                                  const List<CustomizeSlot>& specialize) const {
    if (!CanCustomize()) return nullptr;
    const auto sum = New<AbilityStatus::ForDouble>();
    for (const auto& [slot, curveIndex, grade] : specialize) {
        // The index comes from the asset and the curves from the table, so the two may disagree.
        // Such a slot is reported and skipped while the others still count.
        if (curveIndex < 0 || curveIndex >= curveAbility_customize.count()) {
            logWarning(format("Equip({0}) AbilityCurve index error, val idx:{1}, curve size:{2}", id, curveIndex,
                              curveAbility_customize.count()));
            continue;
        }
        const int curve = curveAbility_customize[size_t(curveIndex)];
        // The slot number stands where baseStat passes the limit, so the same curve can give
        // different values in different slots.
        const auto point = CurveAbilityData::GetInstance()->GetDataInfo(curve, rare, slot);
        if (!point) continue;
        const auto roll = [&](const char* stat, double value, bool isInt) {
            return CustomizeRandom(stat, grade, value, isInt);
        };
        // The point is copied to doubles and each stat is adjusted by the slot's grade before it
        // joins the sum.
        AbilityStatus::MergeAbility(*sum, AbilityStatus::changed(AbilityStatus::ForDouble(*point), roll));
    }
    return sum;
}

// Moves a value up or down by how far the rolled grade lies from grade_customize, which itself
// leaves the value unchanged. With spread 0.2, value 100 and grade_customize 10, grade 15 gives
// 100 + 0.2 * 100 / 10 * 5 = 110 and grade 5 gives 90.
double Information::CustomizeRandom(std::string_view ability, int gradeRandom, double origValue, bool isInt) const {
    if (origValue == 0 || ability.empty()) return 0;
    if (grade_customize <= 0) return origValue;
    double spread = ConfigDoubleData::GetInstance()->GetConfig("equipCustomize_random_config_" + std::string(ability));
    // A setting of -1 counts as no spread, so the grade then has no effect on this stat.
    if (spread == -1) spread = 0;
    double delta = spread * origValue / grade_customize * (gradeRandom - grade_customize);
    // Rounds in favour of the larger magnitude: for a value of 25, a delta of 2.5 becomes 3 and
    // one of -2.5 becomes -2. Negative values mirror this with floor.
    if (isInt) delta = origValue >= 0 ? std::ceil(delta) : std::floor(delta);
    return delta + origValue;
}
