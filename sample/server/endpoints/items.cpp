#include "sample/server/cards.h"
#include "sample/server/missions.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

// What the numbers of an item mean (its "usage" and "param1").
constexpr int64_t kConsumable = 1, kMemoryBook = 6;
constexpr int64_t kForCard = 2, kForBond = 100;

bool isBook(const Tables::Row& item) {
    const int64_t usage = item.get("usage").integer();
    return usage == kMemoryBook || (usage == kConsumable && item.get("param1").integer() == kForCard);
}
bool isGift(const Tables::Row& item) {
    return item.get("usage").integer() == kConsumable && item.get("param1").integer() == kForBond;
}

// Gifts that a character likes, or that are made for it, count more.
int bondOf(Call& call, const Tables::Row& gift, const Object& card) {
    const Tables::Row row = call.tables().find("Card", card.get("id").integer());
    const Tables::Row character = call.tables().find("CharInfo", row.get("libraryInfo").integer());
    const bool isMadeFor = !listOf(gift.get("paramA1")).empty();
    if (isMadeFor && gift.get("param3").integer() > 0) return int(gift.get("param3").integer());
    const bool isLiked = isMadeFor || holds(listOf(character.get("favoriteItem")), gift.get("id").integer());
    return isLiked ? call.tables().config("favorite_add_from_kizuna", 2) : 1;
}

// What some items do for a card; anything else is the price of a memory's story.
struct Use {
    int64_t experience = 0, largestBook = 0, bond = 0;
    bool opensStory = false;

    Use(Call& call, const Array& stuffs, const Object& card) {
        for (const JsonValue& stuff : stuffs) {
            const Tables::Row item = call.tables().find("Item", stuff["id"].integer());
            const int64_t each = item.get("param2").integer(), all = each * stuff["amount"].integer();
            if (isBook(item))
                experience += all, largestBook = std::max(largestBook, each);
            else if (isGift(item))
                bond += all * bondOf(call, item, card);
            else
                opensStory = true;
        }
    }
    // Another device may have been faster. Of the books, the last one may hold more than is missing.
    bool isWelcome(Call& call, const Object& card) const {
        return (experience == 0 || experience - largestBook < cards::experienceLeft(call, card)) &&
               bond <= cards::bondLeft(call, card) && !(opensStory && refine::attribute(card, "memoryStory") == 1);
    }
};

void enlargeStorage(Call& call) {
    const Object attributes = objectOf(call.player->profile().get("attribute"));
    const int64_t times = attributes.get("expandAssetTimes").integer();
    if (times >= call.tables().config("expandAsset_curve_max_times", 0))
        return call.refuse(-1, "It cannot get any better.");
    const int price = call.tables().config("expandAsset_refine_eachTime_consume", 0);
    if (!refine::pay(call, price, times + 1, nullptr)) return;
    attributes.set("expandAssetTimes", times + 1);
    call.send({"UserData"});
}

}  // namespace

static const Endpoint useItem("UseItem", [](Call& call) {
    const Object card = call.player->card(call.text("assetID"));
    const Array stuffs = call.list("stuffs");
    if (stuffs.empty()) return call.refuse(-1, "Nothing was chosen.");
    if (call.text("assetID").empty()) return enlargeStorage(call);  // only that is paid without a card
    if (card == nullptr) return call.refuse(-1, "This companion is not with you yet.");
    const Use use(call, stuffs, card);
    if (!use.isWelcome(call, card)) return call.refuse(-1, "They have no use for that much any more.");
    const Array costs = stuffs.copy();  // experience costs gold, as far as it is taken
    const int64_t learnt = std::min(use.experience, cards::experienceLeft(call, card));
    costs.add(Object{{"id", call.tables().config("itemIDForGold", 0)},
                     {"amount", learnt * call.tables().config("goldValuePerCardExp", 0)}});
    if (!call.pay(costs)) return;
    cards::addExperience(call, card, int(learnt));
    cards::addBond(call, card, int(use.bond));
    if (use.opensStory) refine::setAttribute(card, "memoryStory", 1);
    if (card.get("cardType").integer() == 0)
        for (const JsonValue& stuff : stuffs)
            if (isBook(call.tables().find("Item", stuff["id"].integer())))
                missions::count(call, {"cardenhance", int(card.get("id").integer())}, int(stuff["amount"].integer()));
    call.send({"Card", "UserData"});
});
