#include "sample/server/cards.h"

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
    const int64_t most = call.tables().experienceUpTo(highestLevel(call, card), curve);
    const int64_t after = std::max(before, most > 0 ? std::min<int64_t>(before + amount, most - 1) : before + amount);
    card.set("experience", after);
    return int(after - before);
}

int cards::addBond(const Object& card, int amount) {
    refine::setAttribute(card, "kizuna", refine::attribute(card, "kizuna") + amount);
    return amount;
}
