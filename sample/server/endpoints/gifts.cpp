#include "sample/server/gifts.h"

#include "engine/text/number.h"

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

static const Collection gift("Gift", [](Call& call) {
    const Array box = call.player->list("giftList");
    call.reply.set("giftList", box);
    call.hint("gift", box.count());
});

static const Endpoint getGiftList("GetGiftList", [](Call& call) { call.send({"Gift"}); });

static const Endpoint receiveGifts("ReceiveGifts", [](Call& call) {
    const Array box = call.player->list("giftList"), log = call.player->list("giftLog"), contents = newList();
    for (const JsonValue& uuid : call.list("uuid")) {
        const auto isIt = [&](const JsonValue& gift) { return gift["uuid"].text() == uuid.text(); };
        const Object gift = objectOf(box.find(isIt));
        if (gift == nullptr) continue;
        box.removeIf(isIt);
        contents.add(gift);
        gift.set("receivedTime", call.server.nowText());
        addToLog(log, gift);
    }
    if (contents.empty()) return call.refuse(-1, "These gifts are gone.");
    call.reward(contents);
    call.send({"Gift"});
});

static const Endpoint getExtraData("GetExtraData", [](Call& call) {
    for (const JsonValue& type : call.list("types"))
        if (type.text() == "gift_log") call.reply.set("giftLog", call.player->list("giftLog"));
});
