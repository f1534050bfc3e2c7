#pragma once
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/lists/sort_n_filter_options.h"

class UITabObject;

// The tabs of a page. For some kinds of pages it knows them itself; others hand in their own. Keys of tabs may have
// their label behind an "@".
//
//   tabs->Initialize("ShopPanel", On(this, [this] { ShowGoods(tabs->activeTab); }));
class UITab : public Component {
    COMPONENT(UITab, Component)
public:
    SLOT(Object, order_ascending);
    SLOT(Object, order_descending);
    SLOT(BaseScrollView, scrollView);  // holds the tabs,
    SLOT(BaseUITable, uiTable);        // or this does
    OPERATION(ChangeOrder)

    using SetupTab = Callback<Ref<UITabObject>, Text>;  // dresses a tab further
    // Nothing once the tabs stand, until SetForceInitialize. The callback hears of another tab or order.
    void Initialize(std::string_view displayType, Callback<> cb, SetupTab setupTabCB = nullptr);
    // Begins with the first tab, or with the last one when not ascending.
    void Initialize(std::string_view displayType, const List<Text>& tabList, bool ascending, Callback<> cb,
                    SetupTab setupTabCB = nullptr);
    bool IsInitializeFinished() const { return isInitialize; }
    void SetForceInitialize() { isInitialize = false; }

    Text displayType = "";
    List<Text> tabList;
    Text activeTab = "";
    SortOrder order = SortOrder::ASCENDING;
    Text choice() const;  // both in a word, for BaseScrollView::about

    void ChangeOrder();
    void SelectTabCB(Text tabKey);
    void ShowTab(Text tabKey) { activeTab = std::move(tabKey), RefreshTabSelection(); }  // without telling the page
    // After activeTab or order were set from outside.
    void RefreshTabSelection();
    void RefreshOrderUI();

private:
    void Start(Callback<> cb, SetupTab setupTabCB);
    Routine RefreshTabUI();
    void SetupRow(int index, const Text& key, BaseScrollViewObject* row, bool& show);

    bool isInitialize = false;
    Callback<> okCB;
    SetupTab setupTabCallback;
};
