#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "engine/base/list.h"
#include "engine/random/subtractive_random.h"
#include "masterdata/skill_data.h"

class BattleUnitData;

// The numbers of a battle: its one stream of random draws, its rounding and its formulas. A battle is run again from
// its seed, so only battle logic may draw, always in the same order.
class BattleFormula {
public:
    // To the nearest whole number, halves to the even one. Every stat of the game becomes whole this way.
    static int32_t ToInt(double val);
    static float ToFloat(double val) { return float(val); }

    static void InitRandomSeed(int32_t serverSeed);
    // Forgets the seed and the count of draws; the generator stays.
    static void ResetRandomSystem();

    // One draw each, whatever the bounds.
    static double RandomRange_double(double min, double max);  // both included
    static float RandomRange_float(float min, float max);
    static int32_t RandomRange_int(int32_t min, int32_t max);  // the larger one excluded

    // One draw for every item but the last.
    template <class T>
    static void Shuffle(const List<T>& list) {
        for (size_t n = list.size(); n > 1; n--)
            std::swap(list.items()[size_t(draw().next(int32_t(n)))], list.items()[n - 1]);
    }

    // --- Formulas (battle_damage.cpp). Tuning factors are read from the configuration once.
    static double damageP();
    static double skillFactor();
    static double healFactor();
    static double healLevelFactor();
    static double skillLevelFactor();
    static double pvp_damageRate();
    static double pvp_healRate();
    static double pvp_damageRate_3v3();
    static double pvp_healRate_3v3();

    using Skill = SkillData::Information;
    static double GetFinalSkillRate(double skillPowerRate) { return skillPowerRate > 0 ? skillPowerRate + 1 : 1; }
    static int32_t DamageAD(double atk, const Skill& sdo, int skill_enhance, double skillPowerRate);
    static int32_t DamageAP(double mag, const Skill& sdo, int skill_enhance, double skillPowerRate);
    // One draw, for the miss; the damage is computed in any case.
    static int32_t Damage(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo, int skill_enhance,
                          double skillPowerRate, bool& isMiss);
    // One draw. 1: no critical hit.
    static float GetCriticalRate(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo);
    // Heals are negative.
    static double Heal(double mag, const Skill& sdo, int skill_level, double skillPowerRate);
    static double Heal(const BattleUnitData& Data, const BattleUnitData& target, const Skill& sdo,
                       double skillPowerRate, int skill_level);
    static double Shield(double v, double rate, int skill_level);
    static void AddShield(const BattleUnitData& DataCast, const BattleUnitData& DataRecive, double AD_rate,
                          double AP_rate, const Skill& sdo);

    static int32_t randomSeed;
    static int32_t randomTableCursor;  // draws since the seed was set
    static std::optional<SubtractiveRandom> _random;

private:
    static SubtractiveRandom& draw();  // counts; an error before the first seed
};
