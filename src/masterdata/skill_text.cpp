/*
 * Fills the markers in a skill's description with the damage, healing and shield numbers that the
 * given stats produce. Above a set limit break it first follows the chain of bonus skills and lets
 * the last one describe itself with the same stats.
 */
#include <cstdlib>

#include "battle/battle_formula.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "masterdata/card_information.h"
#include "masterdata/skill_data.h"

using Information = SkillData::Information;

// A skill gives way to its bonus skill, which may have one too. Skills that name each other end where they began.
static Shared<Information> lastBonus(int id) {
    List<int> seen;
    // The id has already moved on when it is added, so the starting id is not in the list at
    // first. If 5 and 6 name each other, a walk from 5 adds 6, then 5, and returns skill 5.
    for (;; seen.add(id)) {
        const auto skill = SkillData::GetInstance()->GetDataInfo(id);
        if (skill->bonusSkillID <= 0 || seen.contains(skill->bonusSkillID) || skill->bonusSkillID == id) return skill;
        id = skill->bonusSkillID;
    }
}

std::string Information::GetInfo(double atk, double mag, int enhance, double skillPowerRate, int limitBreak) const {
    // The chain has been walked by then, so the limit break goes on as 0 to keep skills in a cycle
    // from redirecting again.
    if (limitBreak > CardData::Information::LimitBonusValue && bonusSkillID > 0 && bonusSkillID != id)
        return lastBonus(bonusSkillID)->GetInfo(atk, mag, enhance, skillPowerRate, 0);
    using F = BattleFormula;
    std::string text = GetInfo();
    const auto show = [&](const char* mark, int64_t value) { text = replaceAll(text, mark, toText(value, "#,0")); };
    show("<AP>", F::ToInt(F::damageP() * F::DamageAP(mag, *this, enhance, skillPowerRate)));
    show("<AD>", F::ToInt(F::damageP() * F::DamageAD(atk, *this, enhance, skillPowerRate)));
    // Shown without its sign; widened first, because the absolute value of the lowest int does not
    // fit an int.
    show("<HEAL>", std::abs(int64_t(F::ToInt(F::Heal(mag, *this, enhance, skillPowerRate)))));
    show("<SHIELD_AP>",
         F::ToInt(F::Shield(mag, shieldTargetAP, enhance)) + F::ToInt(F::Shield(mag, shieldSelfAP, enhance)));
    show("<SHIELD_AD>",
         F::ToInt(F::Shield(atk, shieldTargetAD, enhance)) + F::ToInt(F::Shield(atk, shieldSelfAD, enhance)));
    return text;
}
