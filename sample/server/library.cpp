#include "sample/server/library.h"

#include <set>

#include "engine/text/number.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;

namespace {

// The last step of the curve that has been reached.
void add(Call& call, const Object& sum, int64_t curve, int64_t rarity, int64_t value) {
    Object reached;
    for (const Tables::Row& step : call.tables().rows("CurveAbility"))
        if (step.get("type1").integer() == curve && step.get("type2").integer() == rarity &&
            step.get("ordinal").integer() <= value)
            reached = step;
    for (const auto& [key, amount] : reached)
        if (key != "type1" && key != "type2" && key != "ordinal") sum.set(key, sum.get(key).number() + amount.number());
}

int64_t skillLevel(Call& call, const Object& card, int64_t skill) {
    constexpr int kBonusAbove = 3;
    const int64_t better = call.tables().find("Skill", skill).get("bonusSkillID").integer();
    const bool isBetter = card.get("limit").integer() > kBonusAbove && better > 0;
    return refine::attribute(card, "skill@" + toText(isBetter ? better : skill)) + 1;
}

}  // namespace

Object library::bonuses(Call& call) {
    const Object sum = newObject();
    std::set<int64_t> known;
    for (const JsonValue& owned : call.player->list("card")) {
        const Object card = objectOf(owned);
        const Tables::Row row = call.tables().find("Card", card.get("id").integer());
        if (!row.contains("libraryAbilityLimit") || !known.insert(card.get("id").integer()).second) continue;
        const auto give = [&](const char* curve, int64_t value) {
            add(call, sum, row.get(curve).integer(), row.get("rare").integer(), value);
        };
        give("libraryAbilityLimit", card.get("limit").integer());
        give("libraryAbilityLevel",
             call.tables().level(card.get("experience").integer(), int(row.get("expCurve").integer())));
        for (const char* skill : {"skill1", "ultimate"})
            give("libraryAbilitySkill", skillLevel(call, card, row.get(skill).integer()));
    }
    return sum;
}
