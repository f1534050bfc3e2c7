/*
 * Runs the shop page, with the open shops of the active tab in one list and the goods of the
 * selected shop in another. Both are drawn from ClientData, which fetch renews. A reply, a tab
 * change or a redraw leads to SortNFilterCB, which starts ShowList; that settles the selected
 * shop, fills the shops and then the goods. A click on another shop fills only the goods.
 * PresetSelect names a shop and goods to be shown by the next fill.
 */
#include "shop/ui_shop_panel.h"

#include "core/co_routine_hub.h"
#include "core/time_period.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "shop/goods_purchase.h"
#include "shop/storage_size.h"
#include "shop/ui_goods.h"
#include "shop/ui_shop.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIShopPanel)

void UIShopPanel::PresetSelect(int shop, int goods) {
    selectShopID = shop, selectGoodsID = goods;
    // Holds until a ShowList run gets to its end or the page is closed.
    isPreSelect = true;
}

void UIShopPanel::onCreated() {
    keepFresh(*this, [this] { SortNFilterCB(); });
}

void UIShopPanel::onEnabled() {
    // With a shop list at hand a change of tab needs no request; only an empty one is fetched. The
    // fetch below renews the data at each opening in any case.
    uiTab->Initialize("ShopPanel",
                      On(this, [this] { ClientData::instance->shopList.empty() ? fetch() : SortNFilterCB(); }));
    shopScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    fetch();
}

// A wish that did not come true, since the server has not answered, is not the next visit's.
void UIShopPanel::Close() {
    if (isPreSelect) PresetSelect(-1, -1);
    UIViewFlow::Close();
}

void UIShopPanel::fetch() {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_shop_getListFailed",
         .action = "2_lobby_shop_getList",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        [](auto reply) { ServerAPI::GetShopList(reply); }, [this](const ServerReply&) { SortNFilterCB(); },
        [this] { sayUnfetched(*this, *goodsScrollView); });
}

void UIShopPanel::SortNFilterCB() {
    drawnFresh(*this);
    CoRoutineHub::GetInstance()->startTask(ShowList());
}

Routine UIShopPanel::ShowList() {
    // Both counts are filled here, before the lists are drawn, for isFull and showCounters. A
    // click on another shop uses them again without a new count.
    ClientData::instance->GetAssetSize(size_equip, size_isntEquip);
    // The number of this run. While it waits in a co_await a newer run may raise fills_; if this
    // one is 3 and fills_ is 4, it stops and leaves the goods and isPreSelect to the newer one.
    const int mine = ++fills_;
    chooseShop();
    co_await ShowShopList();
    if (mine == fills_) co_await ShowGoodsList();
    if (mine == fills_) isPreSelect = false;
}

// --- Shops

List<Shared<ShopInfo>> UIShopPanel::openShops() const {
    List<Shared<ShopInfo>> open = kEmpty;
    for (const auto& shop : ClientData::instance->shopList)
        if (shop->type() == uiTab->activeTab && shop->time()->IsInTime(ServerClock::serverTime())) open.add(shop);
    return open;
}

// Looks through the shops of all tabs, open or not, so that chooseShop can find a wanted shop on
// another tab.
Shared<ShopInfo> UIShopPanel::selectedShop() const {
    for (const auto& shop : ClientData::instance->shopList)
        if (shop->shopID == selectShopID) return shop;
    return nullptr;
}

// What a command asked for decides the tab; else what was chosen last stays while it is open, or the first shop is.
void UIShopPanel::chooseShop() {
    // The tab has to change before openShops is called, which filters by the active tab. Otherwise
    // the wanted shop would be missing there and another would be chosen.
    if (const auto wanted = isPreSelect ? selectedShop() : nullptr; wanted && wanted->type() != uiTab->activeTab)
        uiTab->ShowTab(wanted->type());
    const auto shops = openShops();
    if (std::ranges::any_of(shops.items(), [this](const auto& s) { return s->shopID == selectShopID; })) return;
    // The selected goods belong to the shop that is given up, so both are reset together. With no
    // open shop both stay -1.
    selectShopID = selectGoodsID = -1;
    // The highest order wins, in line with the descending sort of the list: of 10, 30 and 20 the
    // shop with 30 is chosen. On a tie the first one found stays.
    int best = -1;
    for (const auto& shop : shops)
        if (shop->order > best) best = shop->order, selectShopID = shop->shopID;
}

Routine UIShopPanel::ShowShopList() {
    co_await shopScrollView->ShowList<UIShop>(
        openShops(), On(this, [this](int, const Shared<ShopInfo>& shop, UIShop& row, bool&) {
            row.Setup(shop, selectShopID, On(this, [this](int id) { ClickShopCB(id); }));
            row.SetupUID(format("{0:000000}", shop->order));
        }));
    // Only a shop that was asked for is brought into view; one that the player clicked was in view
    // already.
    for (const auto& row : shopScrollView->rows<UIShop>())
        if (isPreSelect && row->shop->shopID == selectShopID) row->CenterOnThis();
}

void UIShopPanel::ClickShopCB(int shopID) {
    if (shopID == selectShopID) return;
    selectShopID = shopID, selectGoodsID = -1;
    // The shops themselves have not changed, so their rows stay and only the selection mark moves.
    for (const auto& row : shopScrollView->rows<UIShop>()) row->UpdateStatus(shopID);
    CoRoutineHub::GetInstance()->startTask(ShowGoodsList());
}

// --- Goods

List<Shared<GoodsInfo>> UIShopPanel::goodsOnSale() const {
    List<Shared<GoodsInfo>> onSale = kEmpty;
    const auto all = ClientData::instance->goodsList.get(toText(selectShopID));
    if (all == nullptr) return onSale;
    for (const auto& goods : all)
        if (goods->time()->IsInTime(ServerClock::serverTime())) onSale.add(goods);
    return onSale;
}

// A box of surprises; some hold no gear.
static bool mayHoldGear(const Shared<SerialDataInfo>& info) {
    const auto box = info.as<ItemData::Information>();
    return box && box->type() == int(ItemData::UsageType::GachaBox) && box->param2 != 1;
}

bool UIShopPanel::isFull(const GoodsInfo& goods) const {
    // Gear is judged by the storage that it would take up. A box is judged by both, since what
    // comes out is not known before, so one full storage is enough to block it. Other goods do not
    // count as full here.
    const auto info = SerialDataInfo::GetDataInfoByID(goods.id_goods);
    const bool gearFull = size_equip >= StorageSize::maxsize_equip();
    const bool restFull = size_isntEquip >= StorageSize::maxsize_isntEquip();
    if (const auto gear = info.as<EquipmentData::Information>()) return gear->counts(false) ? gearFull : restFull;
    return mayHoldGear(info) && (gearFull || restFull);
}

// The counters of what this shop could fill.
void UIShopPanel::showCounters(const List<Shared<GoodsInfo>>& goods) {
    // One box is enough to show both counters, while a piece of gear shows only its own. The flags
    // are gathered over all goods before anything is shown.
    bool sellsGear = false, sellsRest = false;
    for (const auto& g : goods) {
        const auto info = SerialDataInfo::GetDataInfoByID(g->id_goods);
        if (const auto gear = info.as<EquipmentData::Information>())
            (gear->counts(false) ? sellsGear : sellsRest) = true;
        if (mayHoldGear(info)) sellsGear = sellsRest = true;
    }
    hint_equipSize->object().active(sellsGear);
    hint_equipSize->Setup(HoldingNumber::Type::equipment, size_equip);
    hint_isntEquipSize->object().active(sellsRest);
    hint_isntEquipSize->Setup(HoldingNumber::Type::isntEquipment, size_isntEquip);
}

Routine UIShopPanel::ShowGoodsList() {
    const auto shop = selectedShop();
    title->text(shop ? Text(shop->GetName()) : Text(""));
    const bool hasCurrency = shop && shop->currency > 0;
    // A paid gem as currency is left out here and gets Currency::NO, as a currency that is no gem
    // does.
    const bool takesAnyGem = hasCurrency && ItemData::IsGem(shop->currency) && !ItemData::IsPaidGem(shop->currency);
    uiCurrency->isCurrency = takesAnyGem ? ItemData::Currency::GEM : ItemData::Currency::NO;
    uiCurrency->object().active(hasCurrency);
    if (hasCurrency)
        uiCurrency->PreSetup(shop->currency, [](const Ref<UIItem>& item) {
            CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, item->itemID, -1));
        });
    uiRefreshBtn->object().active(shop && !shop->playLogKey.empty());
    uiRefreshBtn->Setup({selectShopID}, On(this, [this] { SortNFilterCB(); }));
    refreshFreeHint->active(shop && shop->RestDailyTimes() > 0);
    const auto goods = goodsOnSale();
    showCounters(goods);
    // What can still be bought stands first, whichever way the rest is sorted.
    const bool rises = uiTab->order == SortOrder::ASCENDING;
    goodsScrollView->SetSort(rises ? BaseScrollView::SortByNumericNameAscending
                                   : BaseScrollView::SortByNumericNameDesc);
    goodsScrollView->about(toText(selectShopID) + " " + uiTab->choice());
    co_await goodsScrollView->ShowList<UIGoods>(
        goods,
        On(this,
           [this, rises](int, const Shared<GoodsInfo>& g, UIGoods& row, bool&) {
               // This has to be set before Setup, which ends with UpdateStatus and shows the
               // reason there.
               row.isEquipReachMax = isFull(*g);
               row.Setup(g, On(this, [this](int id) { ClickGoodsCB(id); }));
               // The first digit keeps sold out goods last in both directions: ascending they get
               // 1 and the others 0, descending they get 0 and the others 1. Goods still on sale
               // in shop 12 with order 7 get 1_000012_000007 when descending.
               row.SetupUID(
                   format("{0:0}_{1:000000}_{2:000000}", int(UIGoods::isSoldOut(*g) == rises), g->shopID, g->order));
           }),
        nullptr, isPreSelect ? 1 : 0);
    // isPreSelect is still set at this point, because ShowList clears it only after this routine
    // has ended.
    for (const auto& row : goodsScrollView->rows<UIGoods>())
        if (isPreSelect && row->goods->id == selectGoodsID) row->CenterOnThis();
}

void UIShopPanel::ClickGoodsCB(int goodsID) {
    selectGoodsID = goodsID;
    const auto refill = On(this, [this] { SortNFilterCB(); });
    // The goods are looked up again by ID, since the data may have been renewed after the row was
    // drawn. If they are gone, no purchase is asked for.
    const auto goods = ClientData::instance->goodsList.get(toText(selectShopID)).find([goodsID](const auto& g) {
        return g->id == goodsID;
    });
    if (goods) GoodsPurchase::Ask(*this, goods, refill, On(this, [this] { Close(); }));
}
