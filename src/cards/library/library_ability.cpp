/*
 * Measures a card against four curves of points and turns what a point gives into text. The
 * constructor collects the card's figure and its ceiling for each curve; lineOf then finds the
 * point in force, the one after it and the last within the ceiling. Each of the three may be null,
 * for which GetCurveAbilityDataString gives an empty text.
 */
#include "cards/library/library_ability.h"

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/skill_data.h"
#include "net/card.h"

// The points must come in ascending order of ordinal, since the last match wins. With points at 1,
// 3 and 5, value 4 and maximum 5, current is 3 while next and highest are both 5; with maximum 4,
// highest is 3 and next is none.
static LibraryAbility::Line lineOf(int curve, int rarity, int value, int maximum) {
    LibraryAbility::Line line{value, maximum};
    const auto points = CurveAbilityData::GetInstance()->GetDataInfos(curve, rarity);
    if (points.count() > 1) line.next = points[1];
    for (size_t i = 0; i < points.size(); i++) {
        if (points[i]->ordinal <= maximum) line.highest = points[i];
        if (points[i]->ordinal > value) continue;
        line.current = points[i];
        line.next = i + 1 < points.size() ? points[i + 1] : nullptr;
    }
    if (line.next && line.next->ordinal > maximum) line.next = nullptr;  // the player's own figure has no limits
    return line;
}

LibraryAbility::LibraryAbility(const Card& card) {
    const auto info = CardData::GetInstance()->GetDataInfo(card.id);
    if (!info) return;
    // Both figures get one added, so a stored 4 with a highest of 9 becomes step 5 of 10.
    const auto skillLine = [&](int id) {
        const int highest = SkillData::GetInstance()->GetDataInfo(id)->GetEnhanceMax(false, false);
        return lineOf(info->libraryAbilitySkill, info->rare, card.GetAttribute("skill@" + toText(id)) + 1, highest + 1);
    };
    // Without a level that all cards can reach, that of this one counts at its best.
    const CardData& cards = *CardData::GetInstance();
    const auto best = New<Card>("", card.id, info->rareMax(), info->limit, 0, info->cardType);
    const int possible = cards.GetMaxLevelPossible();
    lines = {lineOf(info->libraryAbilityLimit, info->rare, card.limit, info->limit),
             lineOf(info->libraryAbilityLevel, info->rare,
                    ExpCurveData::GetInstance()->GetLevelByExp(card.experience, info->expCurve),
                    possible > 0 ? possible : cards.GetMaxLevel(best, false)),
             skillLine(info->GetSkill1(card.limit)), skillLine(info->GetUltimateSkill(card.limit))};
}

Text LibraryAbility::GetCurveAbilityDataString(const Point& point) {
    if (!point) return "";
    AbilityStatus::ForDouble stats(*point);
    std::string text;
    for (const auto& [key, value] : AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(stats))) {
        if (value == 0) continue;
        if (!text.empty()) text += ' ';
        if (AbilityStatus::IsTargetAbilityDouble(key)) {
            text += Caption::Get("2_lobby_build_extra_" + key, (value > 0 ? "+" : "") + toText(value));
        } else {
            // The sign follows the converted number, and a negative one brings its own minus: 12
            // gives " +12" and -3 gives " -3".
            const int whole = BattleFormula::ToInt(value);
            text += Caption::GetAbility(key) + (whole >= 0 ? " +" : " ") + toText(whole);
        }
    }
    return text;
}
