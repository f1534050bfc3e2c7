#pragma once
#include "lobby/command_manager.h"
#include "lobby/points/ui_play_log_consume.h"
#include "ui/counters/holding_number.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tiles/ui_item.h"

class UIGoods;
struct GoodsInfo;
struct ShopInfo;

// The shops of the game and what they sell for its own currencies.
class UIShopPanel : public UIViewFlow, public CommandTarget {
    COMPONENT(UIShopPanel, UIViewFlow)
public:
    SLOT(UILabel, title);
    SLOT(BaseScrollView, shopScrollView);
    SLOT(BaseScrollView, goodsScrollView);
    SLOT(UITab, uiTab);
    SLOT(UIItem, uiCurrency);
    SLOT(HoldingNumber, hint_equipSize);
    SLOT(HoldingNumber, hint_isntEquipSize);
    SLOT(UIPlayLogConsumeButton, uiRefreshBtn);  // buys new goods
    SLOT(Object, refreshFreeHint);               // the next ones cost nothing

    // Of a command: a shop and goods to be shown first; -1 for any.
    void PresetSelect(int shop, int goods);
    void Preset(const CommandData& command) override { PresetSelect(command.param1, command.param2); }
    void Close() override;

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void fetch();
    void SortNFilterCB();
    Routine ShowList();
    void chooseShop();
    Routine ShowShopList();
    Routine ShowGoodsList();
    void showCounters(const List<Shared<GoodsInfo>>& goods);
    bool isFull(const GoodsInfo& goods) const;
    void ClickShopCB(int shopID);
    void ClickGoodsCB(int goodsID);

    Shared<ShopInfo> selectedShop() const;
    List<Shared<ShopInfo>> openShops() const;  // of the active tab
    List<Shared<GoodsInfo>> goodsOnSale() const;

    int selectShopID = -1, selectGoodsID = -1;
    bool isPreSelect = false;
    int size_equip = 0, size_isntEquip = 0;
    int fills_ = 0;  // a later one ends those before
};
