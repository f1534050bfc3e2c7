/*
 * Computes the numbers of a battle: damage, critical factor, heal and shield. Damage turns attack
 * and magic into two powers, sets each against its own defence, adds the halves and applies boosts
 * and the arena factor; the critical factor is a separate call that the attack multiplies in
 * later. Heals use a simpler product and come out negative. The tuning values are configurable
 * constants with defaults, and the random draws for hit and critical are made here too.
 */
#include <algorithm>

#include "battle/battle_data_cache.h"
#include "battle/battle_formula.h"
#include "battle/battle_unit_data.h"
#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "engine/base/log.h"
#include "engine/base/rounding.h"
#include "engine/text/format.h"
#include "masterdata/config_constant.h"

// Battles are compared bit for bit: every operation here, its order and its precision are part of the rules.

namespace {

const ConfigConstant<double> damageFactor("btf_damageFactor", 5);
const ConfigConstant<double> skill("btf_skillFactor", 2.5);
const ConfigConstant<double> heal("btf_healFactor", 5);
// The f matters: 0.02f widened to double is slightly below 0.02, so dropping it would change
// results in their last bits. The same holds for the float casts further down.
const ConfigConstant<double> healLevel("btf_healLevelFactor", 0.02f);
const ConfigConstant<double> skillLevel("btf_skillLevelFactor", 0.02f);
const ConfigConstant<double> pvpDamage("btf_pvp_damageRate", 0.25);
const ConfigConstant<double> pvpHeal("btf_pvp_healRate", 0.25);
const ConfigConstant<double> pvpDamage3v3("btf_pvp_damageRate_3v3", 0.25);
const ConfigConstant<double> pvpHeal3v3("btf_pvp_healRate_3v3", 0.25);

int32_t power(double stat, double skillPower, int skill_enhance, double skillPowerRate) {
    // With the default factors, a stat of 100, enhance 10 and a skillPower of 1 give 5 * 100 * 1.2
    // = 600, and times 2.5 about 1500, if the final skill rate is 1.
    const double levelRate = BattleFormula::skillLevelFactor() * skill_enhance + 1;
    const double base = std::max(BattleFormula::damageP() * stat * levelRate * skillPower, 0.0);
    return BattleFormula::ToInt(BattleFormula::GetFinalSkillRate(skillPowerRate) * base * BattleFormula::skillFactor());
}

// How much of a defence a skill leaves.
float defenceLeft(const BattleFormula::Skill& sdo, const BattleUnitData& target) {
    // A penetration of 0.3 against a reduction of 0.1 leaves 0.8 of the defence. The limits keep
    // the reduction from raising the defence and leave at least about a hundredth of it.
    const double penetration = std::max(sdo.penetration - target.final_penetration_reduce_rate(), 0.0);
    return 1 - float(std::min(penetration, double(0.99f)));
}

// One half of the damage, against defence or magic defence.
double part(int32_t power, double defence, double ratio, double buffs) {
    // Power 1500 against defence 500 gives 2250000 / 2000 = 1125 at a ratio of 1; a buff sum of
    // -0.2 makes it 900. The cast to double comes before the product, which could overflow as an
    // int.
    const double through = std::max(double(power) * power / (power + defence), 0.0) * ratio;
    return std::max(through + through * buffs, 0.0);
}

// Adds one field over all buffs, times their stacks: two stacks of -0.1 count as -0.2. Buffs
// without data add nothing.
double buffSum(const BattleUnitData& unit, double BuffData::Information::* field) {
    double sum = 0;
    for (const Shared<Buff>& buff : unit.buffs())
        if (const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID)) sum += (*info).*field * buff->Stack;
    return sum;
}

// At 0.25, a value of 400 becomes 100. A configured factor of 0 or less switches the scaling off
// instead of wiping out the value.
double scaledForPvP(double value, double pvp, double pvp3v3) {
    if (BattleDataCache::IsPvP() && pvp > 0) value *= pvp;
    if (BattleDataCache::Is3v3() && pvp3v3 > 0) value *= pvp3v3;
    return value;
}

}  // namespace

// Used twice on the way to the damage, in power and again on the sum of both halves, so doubling
// it more than doubles the result.
double BattleFormula::damageP() { return damageFactor(); }
double BattleFormula::skillFactor() { return skill(); }
double BattleFormula::healFactor() { return heal(); }
double BattleFormula::healLevelFactor() { return healLevel(); }
double BattleFormula::skillLevelFactor() { return skillLevel(); }
double BattleFormula::pvp_damageRate() { return pvpDamage(); }
double BattleFormula::pvp_healRate() { return pvpHeal(); }
double BattleFormula::pvp_damageRate_3v3() { return pvpDamage3v3(); }
double BattleFormula::pvp_healRate_3v3() { return pvpHeal3v3(); }

int32_t BattleFormula::DamageAD(double atk, const Skill& sdo, int skill_enhance, double skillPowerRate) {
    return power(atk, sdo.powerAD, skill_enhance, skillPowerRate);
}

int32_t BattleFormula::DamageAP(double mag, const Skill& sdo, int skill_enhance, double skillPowerRate) {
    return power(mag, sdo.powerAP, skill_enhance, skillPowerRate);
}

int32_t BattleFormula::Damage(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo,
                              int skill_enhance, double skillPowerRate, bool& isMiss) {
    // Starts from 1, so a unit without modifiers hits. A skill with -0.1, a hit rate of 0.05 and a
    // flee rate of 0.15 leave 0.8.
    const float hit = float(sdo.hitRate) + 1 + float(Data.final_hit_rate()) - float(target.final_flee_rate());
    // A miss does not end the calculation: the number is returned anyway, and the caller has to
    // look at isMiss.
    isMiss = !(RandomRange_float(0, 1) <= hit);

    const double reduced = target.reduce_damage(Data.final_damage_reduce_rate_reduce());
    const double skillRate = std::max(skillPowerRate - target.final_skill_power_reduce(), 0.0);
    const double atk = Data.final_atk();
    const double mag = Data.final_mag();
    const int32_t powerAD = DamageAD(atk, sdo, skill_enhance, skillRate);
    const int32_t powerAP = DamageAP(mag, sdo, skill_enhance, skillRate);
    const double left = defenceLeft(sdo, target);
    const double def = float(target.final_def() * left);
    const double mdef = float(target.final_mdef() * left);
    // A stat below the remaining defence weakens its half once more: 200 against 500 gives 0.4.
    // Above it, the ratio stays at 1.
    const double adRatio = std::min(float(atk / def), 1.0f);
    const double apRatio = std::min(float(mag / mdef), 1.0f);
    logInfo(format("AD:{0} AP:{1} ADD:{2} APD:{3} ADR:{4} APR:{5} ", atk, mag, def, mdef, adRatio, apRatio));

    const double ad = part(powerAD, def, adRatio, buffSum(target, &BuffData::Information::damageADReduce));
    const double ap = part(powerAP, mdef, apRatio, buffSum(target, &BuffData::Information::damageAPReduce));
    double damage = reduced * ((ad + ap) * damageP());
    damage = std::max(Data.damage_boost_element() * (target.damage_boost() * damage), 0.0);
    return truncateToInt(scaledForPvP(damage, pvp_damageRate(), pvp_damageRate_3v3()));
}

float BattleFormula::GetCriticalRate(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo) {
    const float chance = std::max(
        float(Data.final_cri_rate()) + 0.05f - float(target.final_cri_rate_reduce()) + float(sdo.criRate), 0.0f);
    // The draw is made even if the chance is 0. Exactly 1 means no critical hit, since
    // Attack::multipliedDamage tests for more than 1.
    if (!(RandomRange_float(0, 1) < chance)) return 1;
    const float rate = float(Data.final_cri_dmg_rate()) + 1.2f - float(target.final_cri_dmg_reduce());
    // A strong reduction could push the rate below 1; 1.01 keeps the hit recognisable as critical.
    return rate < 1 ? 1.01f : rate;
}

// Takes the level before the rate, while the overload below takes the rate before the level. Both
// convert silently between int and double, so swapped arguments would still compile.
double BattleFormula::Heal(double mag, const Skill& sdo, int skill_level, double skillPowerRate) {
    return GetFinalSkillRate(skillPowerRate) *
           ((healLevelFactor() * skill_level + 1) * mag * sdo.powerAP * healFactor());
}

double BattleFormula::Heal(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo,
                           double skillPowerRate, int skill_level) {
    const double heal = Heal(Data.final_mag(), sdo, skill_level, skillPowerRate);
    const double changed = heal + heal * buffSum(target, &BuffData::Information::healReduce);
    // With mag 100, a powerAP of -1, level 10 and a skill rate of 1, heal is about -600. A
    // healReduce sum of -0.5 makes it -300, and the arena factor -75. The limit of -1 applies
    // before that factor, so an arena heal can end at -0.25.
    return scaledForPvP(std::min(changed, -1.0), pvp_healRate(), pvp_healRate_3v3());
}

// A stat of 100 at rate 0.5 and level 10 gives 5 * 1.2 * 50, about 300.
double BattleFormula::Shield(double v, double rate, int skill_level) {
    return healFactor() * ((healLevelFactor() * skill_level + 1) * v * rate);
}

void BattleFormula::AddShield(const BattleUnitData& DataCast, const BattleUnitData& DataRecive, double AD_rate,
                              double AP_rate, const Skill& sdo) {
    // The level comes from the caster's own list of skills; a skill that is not in it counts as
    // level 1.
    const auto own = DataCast.SkillList.find([&](const auto& skill) { return skill->ID == sdo.id; });
    const int level = own ? own->Enhance : 1;
    // Each half is converted to an integer before they are added; converting the sum instead could
    // differ by a point.
    const int32_t points =
        ToInt(Shield(DataCast.final_atk(), AD_rate, level)) + ToInt(Shield(DataCast.final_mag(), AP_rate, level));
    BuffManager::GetInstance()->AddBuff(DataRecive.key, BuffId::SHIELD, DataCast.key, BuffManager::FOREVER,
                                        BuffManager::FOREVER, points);
}
