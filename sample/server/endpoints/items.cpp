#include "sample/server/cards.h"
#include "sample/server/missions.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

// What the numbers of an item mean (its "usage" and "param1").
constexpr int64_t kConsumable = 1, kMemoryBook = 6;
constexpr int64_t kForCard = 2, kForBond = 100;

// Experience costs gold, as far as it is taken.
void teach(Call& call, const Object& card, int experience) {
    const int gold = call.tables().config("itemIDForGold", 0), price = call.tables().config("goldValuePerCardExp", 0);
    const int64_t taken = cards::addExperience(call, card, experience);
    call.pay(gold, std::min(taken * price, call.owned(gold)));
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

void use(Call& call, const Tables::Row& item, int amount, const Object& card) {
    const int64_t usage = item.get("usage").integer(), what = item.get("param1").integer();
    const int value = int(item.get("param2").integer()) * amount;
    if (usage == kMemoryBook || (usage == kConsumable && what == kForCard)) {
        teach(call, card, value);
        const bool isCompanion = card.get("cardType").integer() == 0;
        if (isCompanion) missions::count(call, {"cardenhance", int(card.get("id").integer())}, amount);
    } else if (usage == kConsumable && what == kForBond) {
        cards::addBond(call, card, value * bondOf(call, item, card));
    } else {
        refine::setAttribute(card, "memoryStory", 1);  // the price of a memory's story
    }
    call.send({"Card", "UserData"});
}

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
    if (!call.pay(stuffs)) return;
    for (const JsonValue& stuff : stuffs)
        use(call, call.tables().find("Item", stuff["id"].integer()), int(stuff["amount"].integer()), card);
});
