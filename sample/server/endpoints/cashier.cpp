#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "sample/server/campaigns.h"
#include "sample/server/levels.h"
#include "sample/server/play_logs.h"
#include "sample/server/prices.h"
#include "sample/server/quests.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

// The texts that verify a purchase begin with the product's id: "3_1735120000000", "GACHA_3_1735120000000".
Tables::Row productOf(Call& call, const Text& verify) {
    const List<Text> parts = split(verify, "_");
    for (const Text& part : parts)
        if (const int64_t id = numberOr<int64_t>(part, 0); id > 0) return call.tables().find("server/Product", id);
    return nullptr;
}

std::string nameOf(const Tables::Row& product) { return "product_" + std::string(product.get("id").text()); }

int64_t bought(Call& call, const Tables::Row& product) {
    return call.player->object("purchases").get(product.get("id").text()).integer();
}

bool mayBuy(Call& call, const Tables::Row& product) {
    const int64_t limit = product.get("limit").integer();
    if (product == nullptr) return call.refuse(-1, "This is not for sale."), false;
    const int64_t from = product.get("accountLevel_up").integer(), to = product.get("accountLevel_down").integer();
    const int level = levels::ofPlayer(call, *call.player);
    if (level < from || (to > 0 && level > to) || !quests::arePassed(*call.player, product.get("preBattle")))
        return call.refuse(-1, "This is not for you yet, or no longer."), false;
    const Array passes = call.passes();
    const auto isOwned = [&](const JsonValue& part) { return withID(passes, part["id"].integer()) != nullptr; };
    if (listOf(product.get("products")).any(isOwned)) return call.refuse(-1, "You have this already."), false;
    if ((limit > 0 && bought(call, product) >= limit) || !playLogs::allows(call, product))
        return call.refuse(-1, "You have all of these already."), false;
    return true;
}

// What was paid is given, also beyond the limit: two payments may have been open at once.
void deliver(Call& call, const Tables::Row& product) {
    if (const Text counter = product.get("playLogKey").text(); !counter.empty())
        playLogs::add(call, counter, 1, int(product.get("playLogType").integer()));
    call.player->object("purchases").set(product.get("id").text(), bought(call, product) + 1);
    call.reward(listOf(product.get("products")));
    call.reply.set("finalRewards", Object{{"experience", 0}, {"loots", call.reply.get("rewardList")}});
    call.send({"Cashier", "UserData"});
}

}  // namespace

static const Collection cashier("Cashier", [](Call& call) {
    const Array products = newList();
    for (const Tables::Row& product : call.tables().rows("server/Product")) {
        const Object shown = product.copy();
        shown.set("billingTimes", bought(call, product));
        if (product.contains("flagTime")) shown.set("dateEnd", GameServer::textOf(campaigns::seasonEnd(call)));
        products.add(shown);
        if (product.contains("price")) prices::tell(call, nameOf(product), objectOf(product.get("price")));
    }
    call.reply.set("productList", products);
    call.reply.set("cashPriceList", call.tables().rows("server/CashPrice"));
});

static const Endpoint preCheck("CashierPreCheck",
                               [](Call& call) { mayBuy(call, productOf(call, call.text("verify"))); });

static const Endpoint payWithItems("CashierForNotRealMoney", [](Call& call) {
    const Text verify = call.text("verify");
    const Tables::Row product = productOf(call, verify);
    const Object price = objectOf(product.get("price"));
    const Object honoured = call.player->object("purchasesWithItems");
    if (honoured.contains(verify)) return call.refuse(-1, "You have this already.");
    if (!mayBuy(call, product)) return;
    if (price == nullptr) return call.refuse(-1, "This takes real money.");
    if (!prices::hold(call, nameOf(product), price) || !call.pay({price})) return;
    honoured.set(verify, true);
    deliver(call, product);
});

// The client may ask about the same payment again and again; the goods come once.
static const Endpoint purchaseResult("Velnor_GetPurchaseResult", [](Call& call) {
    const Object honoured = call.player->object("payments");
    const Text payment = call.text("paymentId");
    if (honoured.contains(payment)) {
        call.reply.set("finalRewards", honoured.get(payment));
        return call.send({"Cashier", "UserData", "Item"});
    }
    if (!call.server.payments().get(payment).boolean()) return call.refuse(-1, "There is no such payment.");
    // The stand-in platform's ids begin with what was bought.
    const Text item = payment.substr(0, payment.rfind('-'));
    for (const Tables::Row& product : call.tables().rows("server/Product")) {
        if (item.empty() || product.get("VelnorPayment")["itemId"].text() != item) continue;
        const Object attributes = objectOf(call.player->profile().get("attribute"));
        attributes.set("totalCashier", attributes.get("totalCashier").integer() + product.get("vip").integer());
        deliver(call, product);
        call.server.payments().set(payment, false);
        return honoured.set(payment, call.reply.get("finalRewards"));
    }
    call.refuse(-1, "This is not for sale.");
});
