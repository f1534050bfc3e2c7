#include "sample/server/cards.h"

#include <limits>

#include "sample/server/levels.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;

int cards::highestLevel(Call& call, const Object& card) {
    Tables& tables = call.tables();
    if (card.get("cardType").integer() == 1) return tables.config("memoryCardLvMax", 1);
    return tables.config("cardLvMax_limitBreak_defaultLevelMax", 50) +
           tables.config("cardLvMax_limitBreak_levelAddPerLimit", 0) * int(card.get("limit").integer());
}

constexpr int64_t kEverything = std::numeric_limits<int>::max();

int64_t cards::experienceLeft(Call& call, const Object& card) {
    const int curve = int(call.tables().find("Card", card.get("id").integer()).get("expCurve").integer());
    const int64_t now = card.get("experience").integer();
    return std::max<int64_t>(levels::grown(call, now, kEverything, highestLevel(call, card), curve) - now, 0);
}

int64_t cards::bondLeft(Call& call, const Object& card) {
    const int highest = call.tables().config("kizuna_max", 10), curve = call.tables().config("kizuna_curve", 1);
    const int64_t now = refine::attribute(card, "kizuna");
    return std::max<int64_t>(levels::grown(call, now, kEverything, highest, curve) - now, 0);
}

int cards::addExperience(Call& call, const Object& card, int amount) {
    const int64_t taken = std::min<int64_t>(amount, experienceLeft(call, card));
    card.set("experience", card.get("experience").integer() + taken);
    return int(taken);
}

int cards::addBond(Call& call, const Object& card, int amount) {
    const int64_t taken = std::min<int64_t>(amount, bondLeft(call, card));
    refine::setAttribute(card, "kizuna", refine::attribute(card, "kizuna") + taken);
    return int(taken);
}
