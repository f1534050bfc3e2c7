#include <cstdlib>

#include "engine/text/number.h"
#include "sample/server/dice.h"
#include "sample/server/gifts.h"
#include "sample/server/missions.h"
#include "sample/server/play_logs.h"
#include "sample/server/prices.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

constexpr int kCombo = 10;

// One of the banner's prizes, each by its "rate".
Object drawOne(const Array& prizes) {
    double sum = 0;
    for (const JsonValue& prize : prizes) sum += prize["rate"].number();
    double place = sum * dice::share();
    for (const JsonValue& prize : prizes)
        if ((place -= prize["rate"].number()) < 0) return objectOf(prize).copy();
    return objectOf(prizes.back()).copy();
}

// The guide has promised that somebody is waiting: the first one ever drawn is somebody new, where there is one.
Array newcomers(Call& call, const Array& prizes) {
    const Array found = newList();
    const auto isRide = [&](const JsonValue& entry) {
        return !call.tables().find("server/Gacha", entry["gachaID"].integer()).get("isRecipe").boolean();
    };
    if (call.player->list("gachaLog").any(isRide)) return found;
    for (const JsonValue& prize : prizes) {
        const Tables::Row card = call.tables().find("Card", int(prize["id"].integer()));
        const bool isCompanion = card != nullptr && card.get("cardType").integer() == 0;
        if (isCompanion && withID(call.player->list("card"), prize["id"].integer()) == nullptr) found.add(prize);
    }
    return found;
}

Array draw(Call& call, const Tables::Row& banner, int amount) {
    const Array drawn = newList();
    const Array prizes = listOf(banner.get("prizes")), ensured = listOf(banner.get("ensured"));
    if (const Array first = newcomers(call, prizes); !first.empty()) drawn.add(drawOne(first));
    for (int i = drawn.count(); i < amount; i++)
        drawn.add(drawOne(i == kCombo - 1 && !ensured.empty() ? ensured : prizes));
    return drawn;
}

std::string nameOf(const Tables::Row& banner) { return "gacha_" + std::string(banner.get("id").text()); }
Object priceOf(const Tables::Row& banner, int amount = 1) {
    return {{"id", banner.get("consumeID")}, {"amount", banner.get("consumeAmount").integer() * amount}};
}

bool isForMoney(const Tables::Row& banner) { return !banner.get("productID").text().empty(); }

bool pay(Call& call, const Tables::Row& banner, int amount) {
    const Object free = amount == 1        ? objectOf(banner.get("playForFreeOne"))
                        : amount == kCombo ? objectOf(banner.get("playForFreeCombo"))
                                           : Object();
    const bool isPaid = !call.text("verify").empty();
    if (!isPaid && free != nullptr && playLogs::allows(call, free)) return playLogs::use(call, free);
    if (isForMoney(banner)) {
        const Text product = banner.get("cashierID").text();
        const Object drawn = call.player->object("paidDraws");
        const int64_t times = drawn.get(product).integer();
        if (!isPaid || times >= call.player->object("purchases").get(product).integer())
            return call.refuse(-1, "This invitation was not paid."), false;
        drawn.set(product, times + 1);
        return true;
    }
    // The ferry's page says what it has shown, the kettle's does not.
    const Object price = priceOf(banner, amount),
                 agreed{{"id", call.param.get("consumeID")}, {"amount", call.param.get("consumeAmount")}};
    const bool isAgreed = call.param.contains("consumeAmount") ? prices::isWithin(call, price, agreed)
                                                               : prices::hold(call, nameOf(banner), priceOf(banner));
    return isAgreed && call.pay({price});
}

void giveAll(Call& call, const Tables::Row& banner, const Array& drawn) {
    const Array cards = newList();
    for (const JsonValue& prize : drawn)
        if (prize["id"].integer() < 10000) cards.add(prize["id"]);
    call.reward(drawn);
    call.reply.set("cardList", cards);
    const Array bonus = newList();
    if (drawn.count() >= kCombo)
        for (const JsonValue& extra : listOf(banner.get("comboBonus"))) bonus.add(call.give(objectOf(extra)));
    call.reply.set("bonusList", bonus);

    addToLog(call.player->list("gachaLog"), Object{{"gachaID", banner.get("id")},
                                                   {"name", "×" + toText(drawn.count())},
                                                   {"result", call.reply.get("rewardList")},
                                                   {"extraResult", bonus},
                                                   {"createdAt", call.server.nowText()}});
}

// A paid draw whose reply was lost is asked for again by its verification: the player gets to see what he drew.
bool repeatPaid(Call& call) {
    const Object earlier = objectOf(call.player->object("paidReplies").get(call.text("verify")));
    if (earlier == nullptr) return false;
    for (const auto& [key, part] : earlier) call.reply.set(key, part);
    call.send({"Card", "Item", "Asset"});
    return true;
}

void keepPaid(Call& call) {
    const Text verify = call.text("verify");
    if (verify.empty()) return;
    const Object reply = newObject();
    for (const char* part : {"cardList", "rewardList", "bonusList"}) reply.set(part, call.reply.get(part));
    call.player->object("paidReplies").set(verify, reply);
}

void sendBanners(Call& call) {
    const Array wanted = call.list("gachaIDs"), banners = newList(), rates = newList(), ensured = newList();
    const auto addRates = [](const Array& to, const Tables::Row& banner, const char* key) {
        double sum = 0;
        for (const JsonValue& prize : listOf(banner.get(key))) sum += prize["rate"].number();
        for (const JsonValue& prize : listOf(banner.get(key))) {
            const Object rate = objectOf(prize).copy();
            rate.set("gachaID", banner.get("id"));
            rate.set("probability", prize["rate"].number() / sum);
            to.add(rate);
        }
    };
    for (const Tables::Row& banner : call.tables().rows("server/Gacha")) {
        const bool isRecipe = banner.get("isRecipe").boolean();
        const bool isWanted = holds(wanted, banner.get("id").integer());
        if (wanted.empty() ? isRecipe : !isWanted) continue;
        banners.add(banner);
        prices::tell(call, nameOf(banner), priceOf(banner));
        addRates(rates, banner, "prizes");
        addRates(ensured, banner, "ensured");
    }
    call.reply.set("gachaList", banners);
    call.reply.set("gachaRateList", rates);
    call.reply.set("gachaEnsureRateList", ensured);
}

// Who left before he had decided keeps what he drew last.
void sendUndecided(Call& call) {
    const Object waiting = call.player->object("drawsToAccept");
    for (const auto& [banner, drawn] : waiting.copy())
        for (const JsonValue& prize : listOf(drawn))
            sendGift(call, objectOf(prize), "Odile", "You left this on board.");
    waiting.clear();
}

}  // namespace

static const Endpoint getGachaList("GetGachaList", [](Call& call) {
    if (call.list("gachaIDs").empty()) sendUndecided(call);
    sendBanners(call);
    call.send({"PlayLog"});
});

static const Endpoint gacha("Gacha", [](Call& call) {
    const Tables::Row banner = call.tables().find("server/Gacha", call.number("id"));
    const int amount =
        banner != nullptr && isForMoney(banner) ? std::abs(int(banner.get("combo").integer())) : call.number("amount");
    if (banner == nullptr || amount < 1) return call.refuse(-1, "This lantern is not lit.");
    const Object limit = objectOf(banner.get("playForGachaLimit"));
    const Object waiting = call.player->object("drawsToAccept");
    const Text key = banner.get("id").text();

    // Where a draw may be declined, it is kept until the player accepts one; only the first was paid.
    if (call.param.get("isRetryEnd").boolean()) {
        const Array drawn = listOf(waiting.get(key));
        if (drawn == nullptr)
            return repeatPaid(call) ? sendBanners(call) : call.refuse(-1, "There is nothing to accept.");
        waiting.remove(key);
        giveAll(call, banner, drawn);
        return sendBanners(call);
    }
    if (repeatPaid(call)) return sendBanners(call);
    const bool isPaid = waiting.contains(key) && !isForMoney(banner);
    if (!isPaid && !playLogs::allows(call, limit)) return call.refuse(-1, "That was all for now. Come back later.");
    if (!isPaid && !pay(call, banner, amount)) return;
    if (!isPaid) playLogs::use(call, limit);
    const Array drawn = draw(call, banner, amount);
    const bool isCooking = banner.get("isRecipe").boolean();
    if (!isCooking && !isPaid) missions::count(call, {"gacha"}, amount);
    if (const Array flags = call.player->list("flags");
        !isCooking && !flags.any([](const JsonValue& f) { return f.text() == "first_gacha"; }))
        flags.add("first_gacha"), call.send({"Flag"});
    if (banner.get("canRetry").boolean()) {
        waiting.set(key, drawn);
        call.reply.set("rewardList", drawn);
        call.reply.set("cardList", newList());
    } else {
        giveAll(call, banner, drawn);
    }
    keepPaid(call);
    sendBanners(call);
});

static const Endpoint queryLog("QueryLog", [](Call& call) {
    const bool isGacha = call.text("action") == "gacha";
    const Array ids = call.list("ids"), found = newList();
    for (const JsonValue& entry : call.player->list(isGacha ? "gachaLog" : "gemLog"))
        if (holds(ids, entry[isGacha ? "gachaID" : "id"].integer())) found.insert(isGacha ? found.size() : 0, entry);
    call.reply.set("list", found);
});
