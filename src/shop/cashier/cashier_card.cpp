/*
 * Draws one product as a card and leads from it to the purchase or the detail page. Setup stores
 * the product that Purchase and WatchDetail use later, so it has to come first. The reason against
 * buying, found from server time, passes, quests and account level, decides both the text and the
 * look of the card.
 */
#include "shop/cashier/cashier_card.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/gem_price.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/user_info.h"
#include "shop/cashier/cashier_panel.h"
#include "shop/cashier/product_purchase.h"

DEFINE_COMPONENT(CashierCard)

namespace {

constexpr Color kDark = Color::bytes(59, 47, 92), kOnOrange = Color::bytes(90, 43, 5);

// Before the sale begins nothing counts as sold out, even with a pass held.
bool isSoldOut(const CashierData::Product& product) {
    return product.time()->IsArrivedTime(ServerClock::serverTime()) && (product.heldPass() || product.isUsedUp());
}

// A quest that is still to be passed; empty when there is none.
std::string missingQuest(const CashierData::Product& product) {
    for (const auto& [key, quests] : product.preBattle)
        for (const int quest : quests) {
            const int area = numberOr(key, 0);
            if (ClientData::instance->IsPassedBattle(area, quest)) continue;
            // A name may be unknown, but the colon stays, so the text is not empty and reasonOf
            // still sees that a quest is missing.
            const auto where = BattleAreaData::GetInstance()->GetDataInfo(area);
            const auto what = BattleMapData::GetInstance()->GetDataInfo(area, quest);
            return (where ? where->GetName() : "") + ": " + (what ? what->GetName() : "");
        }
    return "";
}

// The first reason that applies wins; an empty text means that none was found.
std::string reasonOf(const CashierData::Product& product) {
    const std::string key = std::string("2_cashier_ui_") + (product.ProductsHasQualify() != -1 ? "qualify_" : "");
    if (!product.time()->IsArrivedTime(ServerClock::serverTime()))
        return Caption::Get(key + "time_preview_arrived", product.time()->GetTC_DateBegin());
    if (const auto pass = product.heldPass())
        return Caption::Get(key + "already_had", pass->IsNoEndTime()
                                                     ? Caption::Get("ui_passed_year")
                                                     : Caption::Get("ui_time_dateEnd_y", pass->GetEndTime()));
    if (product.isUsedUp()) return Caption::Get(key + "sold_out");
    if (const std::string quest = missingQuest(product); !quest.empty())
        return Caption::Get("2_cashier_ui_precheck_battle", quest);
    const int level = ClientData::instance->myProfile->GetLevel();
    // A bound of 0 or less is no bound, and the bound itself is allowed: with accountLevel_down
    // 30, level 30 passes and 31 does not; with accountLevel_up 10, level 10 passes and 9 does
    // not.
    if (product.accountLevel_down > 0 && product.accountLevel_down < level)
        return Caption::Get("2_cashier_ui_precheck_accountDown", product.accountLevel_down);
    if (product.accountLevel_up > 0 && product.accountLevel_up > level)
        return Caption::Get("2_cashier_ui_precheck_accountUp", product.accountLevel_up);
    return "";
}

}  // namespace

// Leading zeros make text order agree with number order, up to 999 for order and 999999 for id.
// Order 5 and id 12 give 0_005_000012, or 1_005_000012 once sold out, which puts it behind the
// rest.
Text CashierCard::uidOf(const CashierData::Product& product) {
    return format("{0}_{1:000}_{2:000000}", int(isSoldOut(product)), product.order, product.id);
}

std::string CashierCard::limitOf(const CashierData::Product& product) {
    // A daily limit goes before the total one. Otherwise limit 5 with billingTimes 2 passes on 3
    // and 5.
    if (product.HasDailyLimit(true)) return Caption::Get("2_cashier_ui_playLogLimit", product.RestDailyTimes());
    if (product.limit == -1) return Caption::Get("2_cashier_ui_unlimit");
    return Caption::Get("2_cashier_ui_limit", product.limit - product.billingTimes, product.limit);
}

void CashierCard::Setup(const Shared<CashierData::Product>& what, bool isWanted) {
    product = what;
    prod_info->text(product->GetInfo());
    // Without a known price item there is no icon, and ProductPurchase::priceOf gives the text.
    const auto item = product->price ? ItemData::GetInstance()->GetDataInfo(product->price->id) : nullptr;
    priceIcon->object().active(item != nullptr);
    if (item) item->GetSprite(priceIcon);
    prod_price->text(item ? toText(int64_t(product->price->amount), "#,0") : ProductPurchase::priceOf(*product));
    const bool ends = !product->dateEnd.empty();
    TimePeriod::RestTimeType type;
    timeHint->active(ends);
    prod_time->object().active(ends);
    prod_time->text(ends ? Caption::Get("ui_passed_title", product->time()->GetTC_RestTime(type)) : "");

    const std::string reason = reasonOf(*product);
    prod_limit->object().active(reason.empty());
    prod_cannotPurchase->text(reason);
    prod_cannotPurchase->object().active(!reason.empty());
    soldOut->active(isSoldOut(*product));
    bonusHint->active(product->products.any([](const auto& content) { return content->bonus_tag; }));
    prod_detail->Setup(product);

    // A wanted card that cannot be bought gets the same look as others that cannot.
    const bool standsOut = isWanted && reason.empty();
    back->spriteName(standsOut ? "row_on" : reason.empty() ? "row" : "row_off");
    plate->spriteName(standsOut ? "button_primary" : reason.empty() ? "button_secondary" : "button_secondary_disabled");
    prod_price->color(standsOut ? kOnOrange : kDark);
    showDot();
}

void CashierCard::showDot() {
    if (!pointHint || !LobbyMode::instance) return;
    // The key holds the product's id, so a card that is given another product has its dot judged
    // anew.
    const Text key = format("{0}_{1}_{2}", PointHintType::Cashier, product->category, product->id);
    if (pointHint->mainKey == key) return;  // the dot stays while the card is drawn again
    pointHint->mainKey = key;
    pointHint->displayObj->active(product->pointHint &&
                                  !LobbyMode::instance->pointHintManager->CheckClientPointHintData(*pointHint));
}

void CashierCard::Purchase() {
    const bool takesGems = !product->IsPaiedByRealMoney() && product->price && ItemData::IsGem(product->price->id);
    // Gems are checked here when nothing else stands in the way; with a reason against it, the
    // purchase is handed on without this check.
    if (takesGems && reasonOf(*product).empty() && !GemPrice::canPay(product->price->amount)) return;
    ProductPurchase::Purchase(product);
}
void CashierCard::WatchDetail() { CashierPanel::ShowCashierDetail(product); }
