/*
 * Draws one article of a shop with its price, contents, limits, time left and the reason why it
 * cannot be bought. Setup fills the whole tile and ends with UpdateStatus, the part that changes
 * as time passes; onMotion repeats that part once a minute. isSoldOut and WhyNot are static and
 * need no tile, so goods can be judged before or without being drawn.
 */
#include "shop/ui_goods.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/frame/game_clock.h"
#include "masterdata/gift_contents.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/shop_info.h"
#include "net/stuff.h"

DEFINE_COMPONENT(UIGoods)

namespace {

constexpr float REFREAH_INTERVAL_SEC = 60;
const Color kTooDear = Color::bytes(179, 63, 63);

// "2_lobby_shop_goods_dailyRest" and its kin.
Text periodText(EndTimeType type, const char* start, const char* day, const char* week, const char* month,
                const char* end) {
    // Types other than NextWeek and NextMonth take the daily word. NextWeek with the end "limit"
    // gives "2_lobby_shop_goods_weeklylimit".
    return Text(start) + (type == EndTimeType::NextWeek ? week : type == EndTimeType::NextMonth ? month : day) + end;
}

}  // namespace

bool UIGoods::isSoldOut(const GoodsInfo& g) {
    // The total limit and the limit per period are independent, and either one used up is enough.
    // A limit that the goods do not have is skipped, whatever its rest says.
    return (g.HasLimit() && g.restLimit <= 0) || (g.HasDailyLimit(true) && g.RestDailyTimes() <= 0);
}

void UIGoods::Setup(const Shared<GoodsInfo>& what, Callback<int> click) {
    goods = what;
    clkCB = std::move(click);
    priceStuff->Setup(Stuff(goods->priceID, goods->price), true);
    // Too little money only colours the price. It is no reason in WhyNot, so it does not hide the
    // price.
    const bool canPay = ClientData::instance->GetAmount(goods->priceID) >= goods->price;
    priceStuff->stuffNum->color(canPay ? Color::bytes(59, 47, 92) : kTooDear);
    goodsStuff->Setup(0,
                      New<Stuff>(goods->id_goods, goods->amount_goods, goods->rare_goods, goods->limit_goods,
                                 goods->buildID_goods, goods->buildID_suffix_goods),
                      nullptr, "");
    if (goods->amount_goods > 1)  // beside the name, for the limit lies over the tile
        goodsStuff->stuffName->text(goodsStuff->stuffName->text() + " ×" + toText(goods->amount_goods));
    goodsStuff->stuffAmount->text("");
    const auto extra = goods->extraGoods ? ClientData::GetGifts(goods->extraGoods, 10) : List<Shared<Stuff>>(kEmpty);
    multiGoodsHint->active(!extra.empty());
    showLimits();
    vipHint->active(goods->vipLevel != nullptr && !goods->vipLevel.empty());
    // The status is drawn right below, so the next update is due a full minute from now.
    timer = 0;
    UpdateStatus();
}

void UIGoods::showLimits() {
    const bool inPeriod = goods->HasDailyLimit(true);
    limitGO->active(inPeriod || goods->HasLimit());
    const Text limit = periodText(goods->playLogType, "2_lobby_shop_goods_", "daily", "weekly", "monthly", "limit");
    const Text rest = periodText(goods->playLogType, "2_lobby_shop_goods_", "daily", "weekly", "monthly", "Rest");
    // Where goods have both limits, the one per period is shown.
    limitLabel->text(inPeriod ? Caption::Get(limit) : Caption::Get("2_lobby_shop_goods_limit", goods->limit));
    restLimit->text(inPeriod ? Caption::Get(rest, goods->RestDailyTimes())
                             : Caption::Get("2_lobby_shop_goods_rest", goods->restLimit));
}

Text UIGoods::WhyNot(const GoodsInfo& g) {
    // The order sets which reason the player reads: total limit, period limit, owned to the
    // maximum, out of time. With both limits used up it is the plain sold out caption. Past this
    // line isSoldOut can only be true through the period limit.
    if (g.HasLimit() && g.restLimit <= 0) return "2_lobby_shop_soldOut";
    if (isSoldOut(g)) return periodText(g.playLogType, "2_lobby_shop_soldOut_", "daily", "Weekly", "Monthly", "");
    const auto item = SerialDataInfo::GetDataInfoByID(g.id_goods).as<ItemData::Information>();
    if (item && item->maximum > 0 && ClientData::instance->GetAmount(item->id) >= item->maximum)
        return "2_lobby_shop_goods_owned";
    return g.time()->IsInTime(ServerClock::serverTime()) ? Text("") : Text("2_lobby_shop_goods_timesExpired");
}

Text UIGoods::reason() const {
    if (const Text why = WhyNot(*goods); !why.empty()) return Caption::Get(why);
    // Full storage comes last and is not part of WhyNot, since it depends on the player's storage
    // and not on the goods.
    return isEquipReachMax ? Caption::Get("2_lobby_shop_goods_equipMax") : Text("");
}

void UIGoods::UpdateStatus() {
    TimePeriod::RestTimeType type;
    // This call fills type, so it has to come before type is read.
    const Text left = goods->time()->GetTC_RestTime(type);
    const bool ends = type != TimePeriod::RestTimeType::NO_LIMIT && !left.empty();
    restTime->object().active(ends);
    restTime->text(ends ? left : Text(""));
    const Text why = reason();
    cannotBuy->active(!why.empty());
    cannotBuyHint->text(why);
    // The price and the reason exclude each other: one of the two is shown.
    priceStuff->object().active(why.empty());
}

void UIGoods::onMotion() {
    // Before Setup there are no goods and the timer stands still. At 0.02 seconds a frame, about
    // 3000 frames pass between two updates.
    if (!goods || (timer += GameClock::frameTime()) < REFREAH_INTERVAL_SEC) return;
    timer = 0;
    UpdateStatus();
}

void UIGoods::SelectGoods() {
    if (goods) clkCB(goods->id);
}
