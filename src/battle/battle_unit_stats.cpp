/*
 * Works out a unit's stats, rates and damage factors from its plain values and its buffs. Nothing
 * is cached: a call walks the BuffManager anew, so a buff given or dropped counts from the next
 * call on. Most stats go through one of three helpers, which take a pointer to a field of the buff
 * record and differ in how they scale it, where they stop and what a buff without a record does to
 * the result.
 */
#include <algorithm>

#include "battle/battle_unit_data.h"
#include "battle/buff_manager.h"
#include "engine/base/log.h"

// All sums run in the order of the buffs, step by step: battles are compared bit for bit.

// f gets the record of each buff, or none where there is no such record, and its stacks.
template <class F>
static void eachBuff(const Text& owner, F f) {
    // The walk covers the global buffs too, with one stack, so they change the stats of every unit
    // without belonging to it.
    BuffManager::GetInstance()->each(owner,
                                     [&](int id, int stacks) { f(BuffData::GetInstance()->GetDataInfo(id), stacks); });
}

List<Shared<Buff>> BattleUnitData::buffs() const { return BuffManager::GetInstance()->GetBuff(key); }

// Global buffs count as held. The walk cannot be broken off, so the flag gathers the answer.
bool BattleUnitData::holds(int buffID) const {
    bool isHeld = false;
    BuffManager::GetInstance()->each(key, [&](int id, int) { isHeld |= id == buffID; });
    return isHeld;
}

// Buffs add a share of the plain stat. One without a record leaves the plain stat.
double BattleUnitData::raised(BuffField field, int base) const {
    // Shares are taken of base, not of the running sum, so buffs do not compound: atk 200 with a
    // buff of 0.1 at 2 stacks and one of 0.2 gives 40 + 40 + 200 = 280.
    double sum = 0;
    bool isKnown = true;
    eachBuff(key, [&](const auto& info, int stacks) {
        if (info)
            sum += (*info).*field * base * stacks;
        else
            isKnown = false;
    });
    // The plain stat is added last, because another order could round differently. The floor of 1
    // holds for the buffed value only; the fallback returns base as it is.
    return isKnown ? CheckAbilityLimit(sum + base) : base;
}

// Buffs add to a rate. One without a record makes it 1.
double BattleUnitData::added(BuffField field, double base) const {
    // The field is taken as it stands, not as a share of base: 0.05 with a buff of 0.1 at 2 stacks
    // gives 0.25. There is no limit, so the result can be below 0 or above 1.
    double sum = 0;
    bool isKnown = true;
    eachBuff(key, [&](const auto& info, int stacks) {
        if (info)
            sum += (*info).*field * stacks;
        else
            isKnown = false;
    });
    // A single unknown buff is enough to discard the sum and the base.
    return isKnown ? sum + base : 1;
}

// The same for rates that never fall below 0. Buffs without a record do not count.
double BattleUnitData::addedFromZero(BuffField field, double base) const {
    double sum = 0;
    // Asks the manager directly, because the message needs the id, which eachBuff does not pass
    // on.
    BuffManager::GetInstance()->each(key, [&](int id, int stacks) {
        if (const auto info = BuffData::GetInstance()->GetDataInfo(id))
            sum += (*info).*field * stacks;
        else
            logInfo("[Buff] ID: " + std::to_string(id) + " is not exist!");
    });
    // The limit comes after base is added, so negative buffs can use up the base but no more: 0.2
    // with a buff of -0.5 gives 0.
    return std::max(sum + base, 0.0);
}

using Info = BuffData::Information;
double BattleUnitData::final_atk() const { return raised(&Info::atk, atk); }
double BattleUnitData::final_def() const { return raised(&Info::def, def); }
double BattleUnitData::final_mag() const { return raised(&Info::mag, mag); }
double BattleUnitData::final_mdef() const { return raised(&Info::mdef, mdef); }
double BattleUnitData::final_agi() const { return raised(&Info::agi, agi); }

double BattleUnitData::final_cri_rate() const { return added(&Info::cri, status_all.criRate); }
double BattleUnitData::final_hit_rate() const { return added(&Info::hitRate, status_all.hitRate); }
double BattleUnitData::final_flee_rate() const { return added(&Info::fleeRate, status_all.fleeRate); }

double BattleUnitData::final_cri_rate_reduce() const {
    return addedFromZero(&Info::criRateReduce, status_all.criRateReduce);
}
double BattleUnitData::final_cri_dmg_reduce() const {
    return addedFromZero(&Info::criDamageRateReduce, status_all.criDamageRateReduce);
}
double BattleUnitData::final_cri_dmg_rate() const {
    return addedFromZero(&Info::criDamageRate, status_all.criDamageRate);
}
double BattleUnitData::final_skill_power() const {
    return addedFromZero(&Info::skillPowerRate, status_all.skillPowerRate);
}
double BattleUnitData::final_skill_power_reduce() const {
    return addedFromZero(&Info::skillPowerRateReduce, status_all.skillPowerRateReduce);
}
double BattleUnitData::final_damage_reduce_rate() const {
    return addedFromZero(&Info::damageReduceRate, status_all.damageReduceRate);
}
double BattleUnitData::final_damage_reduce_rate_reduce() const {
    return addedFromZero(&Info::damageReduceRateReduce, status_all.damageReduceRateReduce);
}
double BattleUnitData::final_penetration_reduce_rate() const {
    return addedFromZero(&Info::penetrationReduce, status_all.penetrationReduce);
}

// With a rate of 0.5, of which the attacker cancels 0.2, the factor starts at 0.7. The inner limit
// keeps a strong attacker from raising it above 1, the outer one keeps a rate above 1 from making
// damage negative.
double BattleUnitData::reduce_damage(double attaker_dmg_rate_reduce) const {
    const double reduced = std::max(final_damage_reduce_rate() - attaker_dmg_rate_reduce, 0.0);
    double factor = std::max(1 - reduced, 0.0);
    // damageReduce is itself a factor and counts once per buff, whatever its stacks: 0.8 turns 0.7
    // into 0.56. A value of 0 means that the buff has no such effect, not that it stops all
    // damage.
    eachBuff(key, [&](const auto& info, int) {
        if (info && info->damageReduce > 0) factor *= info->damageReduce;
    });
    return factor;
}

// Boosts add up before they multiply the damage: 0.2 at 1 stack and 0.2 at 2 stacks give 1.6.
// Below 0 the factor stops at 0.
double BattleUnitData::damage_boost() const {
    double factor = 1;
    eachBuff(key, [&](const auto& info, int stacks) {
        if (info) factor += info->damageBoost * stacks;
    });
    return factor <= 0 ? 0 : factor;
}

// Like damage_boost, but the record picks its boost by this unit's own element.
double BattleUnitData::damage_boost_element() const {
    double factor = 1;
    eachBuff(key, [&](const auto& info, int stacks) {
        if (info) factor += info->GetBuffDamageBoostByElement(elem) * stacks;
    });
    return factor <= 0 ? 0 : factor;
}

void BattleUnitData::dropBuffs(int cond) {
    // The loop runs over the separate list that buffs() returns, so removing from the manager does
    // not disturb it. Global buffs are in that list as well, but RemoveBuff finds only the unit's
    // own, so they stay.
    for (const Shared<Buff>& buff : buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        if (info && info->cond == cond) BuffManager::GetInstance()->RemoveBuff(key, buff->BuffID);
    }
}
