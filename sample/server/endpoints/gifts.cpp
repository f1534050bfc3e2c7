#include "sample/server/gifts.h"

#include "engine/text/number.h"
#include "sample/server/points.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

void sendGift(Call& call, Player& to, const Object& stuff, const Text& from, const Text& message) {
    const Object gift = stuff.copy();
    gift.set("uuid", "gift_" + to.newAssetID());
    gift.set("from", from);
    gift.set("message", message);
    gift.set("ticks", call.server.now());
    to.list("giftList").add(gift);
    if (&to == call.player) call.send({"Gift"});
}

void keepGift(Call& call, const Object& stuff, const Text& from, const Text& message) {
    const Object waiting = objectOf(call.player->list("giftList").find([&](const JsonValue& gift) {
        return gift["id"].integer() == stuff.get("id").integer() && gift["message"].text() == message;
    }));
    if (waiting == nullptr) return sendGift(call, stuff, from, message);
    waiting.set("amount", waiting.get("amount").integer() + stuff.get("amount").integer());
    call.send({"Gift"});
}

static const Collection gift("Gift", [](Call& call) {
    const Array box = call.player->list("giftList");
    call.reply.set("giftList", box);
    call.hint("gift", box.count());
});

static const Endpoint getGiftList("GetGiftList", [](Call& call) { call.send({"Gift"}); });

static const Endpoint receiveGifts("ReceiveGifts", [](Call& call) {
    const Array box = call.player->list("giftList"), log = call.player->list("giftLog"), got = newList();
    bool isFull = false;
    for (const JsonValue& uuid : call.list("uuid")) {
        const auto isIt = [&](const JsonValue& gift) { return gift["uuid"].text() == uuid.text(); };
        const Object gift = objectOf(box.find(isIt));
        if (gift == nullptr) continue;
        const int64_t amount = std::max<int64_t>(gift.get("amount").integer(), 1);
        const int64_t taken = std::min(amount, call.room(gift.get("id").integer()));  // the rest waits
        isFull = isFull || taken == 0;
        if (taken == 0) continue;
        const Object received = gift.copy();
        received.set("amount", taken);
        received.set("receivedTime", call.server.nowText());
        gift.set("amount", amount - taken);
        if (taken == amount) box.removeIf(isIt);
        got.add(call.give(received));
        addToLog(log, received);
    }
    if (got.empty()) return call.refuse(-1, isFull ? points::kFull : "These gifts are gone.");
    call.reply.set("rewardList", got);
    call.send({"Gift"});
});

static const Endpoint getExtraData("GetExtraData", [](Call& call) {
    for (const JsonValue& type : call.list("types"))
        if (type.text() == "gift_log") call.reply.set("giftLog", call.player->list("giftLog"));
});
