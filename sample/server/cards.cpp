#include "sample/server/cards.h"

#include "sample/server/levels.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;

int cards::highestLevel(Call& call, const Object& card) {
    Tables& tables = call.tables();
    if (card.get("cardType").integer() == 1) return tables.config("memoryCardLvMax", 1);
    return tables.config("cardLvMax_limitBreak_defaultLevelMax", 50) +
           tables.config("cardLvMax_limitBreak_levelAddPerLimit", 0) * int(card.get("limit").integer());
}

int cards::addExperience(Call& call, const Object& card, int amount) {
    const int curve = int(call.tables().find("Card", card.get("id").integer()).get("expCurve").integer());
    const int64_t before = card.get("experience").integer();
    const int64_t after = std::max(before, levels::grown(call, before, amount, highestLevel(call, card), curve));
    card.set("experience", after);
    return int(after - before);
}

int cards::addBond(Call& call, const Object& card, int amount) {
    const int highest = call.tables().config("kizuna_max", 10), curve = call.tables().config("kizuna_curve", 1);
    const int64_t before = refine::attribute(card, "kizuna");
    const int64_t after = levels::grown(call, before, amount, highest, curve);
    refine::setAttribute(card, "kizuna", after);
    return int(std::max<int64_t>(after - before, 0));
}
