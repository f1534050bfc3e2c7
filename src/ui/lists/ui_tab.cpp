/*
 * Builds the tabs of a page and keeps which one is open and the chosen order. Both Initialize()
 * calls fill tabList, order and activeTab and hand over to Start(), which runs RefreshTabUI() as a
 * task; that shows the rows in scrollView or else in uiTable, with SetupRow() dressing them.
 * Clicks arrive in SelectTabCB(), which changes activeTab, marks the rows anew and then calls
 * okCB.
 */
#include "ui/lists/ui_tab.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/ui_tab_object.h"

DEFINE_COMPONENT(UITab)

namespace {
struct KnownTabs {
    std::string_view displayType;
    SortOrder order;
    std::string_view tabs;  // the first one is open at the start; "#" names a configured text
};
constexpr KnownTabs kKnown[] = {
    {"TaskPanel", SortOrder::ASCENDING, "daily weekly noLimit limit retrieve"},
    {"KnightFree", SortOrder::DESCENDING,
     "#2_lobby_knight_list_recommand #2_lobby_knight_list_invite #2_lobby_knight_list_apply"},
    {"KnightInfo", SortOrder::ASCENDING,
     "#2_lobby_knight_info #2_lobby_knight_list_members #2_lobby_knight_list_applies #2_lobby_knight_list_manage"},
    {"SocialPanel", SortOrder::DESCENDING, "mylist applylist confirmlist recommandlist"},
    {"ShopPanel", SortOrder::ASCENDING, "tab_1 tab_2 tab_3 tab_0"},
    {"Character", SortOrder::ASCENDING, "tab_0 tab_1 tab_3"},
    {"BattleArea", SortOrder::DESCENDING, "tab_0 tab_1 tab_2"},
    {"BattleArea_event", SortOrder::DESCENDING, "tab_2"},
};

// "#2_lobby_knight_info" is replaced by the configured text of 2_lobby_knight_info, while "daily"
// is the key itself.
List<Text> keysOf(const KnownTabs& known) {
    List<Text> keys;
    for (const Text& tab : split(known.tabs, " "))
        keys.add(tab.front() == '#' ? ConfigStringData::GetInstance()->GetConfig(tab.substr(1)) : tab);
    return keys;
}
}  // namespace

void UITab::Initialize(std::string_view type, Callback<> cb, SetupTab setupTabCB) {
    // Becomes true only at the end of RefreshTabUI(), so a call before that starts over with the
    // new arguments.
    if (isInitialize) return;
    // A kind that is not in kKnown leaves no tabs; RefreshTabUI() then ends at once, and
    // Initialize() can still be called again.
    tabList = kEmpty;
    for (const KnownTabs& known : kKnown) {
        if (known.displayType != type) continue;
        displayType = type;
        order = known.order;
        tabList = keysOf(known);
        // The first one even when descending, where the other Initialize() takes the last:
        // SocialPanel begins with mylist.
        activeTab = tabList.front();
    }
    Start(std::move(cb), std::move(setupTabCB));
}

void UITab::Initialize(std::string_view type, const List<Text>& tabs, bool ascending, Callback<> cb,
                       SetupTab setupTabCB) {
    if (isInitialize) return;
    displayType = type;
    tabList = tabs;
    order = ascending ? SortOrder::ASCENDING : SortOrder::DESCENDING;
    activeTab = tabs.empty() ? Text("") : ascending ? tabs.front() : tabs.back();
    Start(std::move(cb), std::move(setupTabCB));
}

void UITab::Start(Callback<> cb, SetupTab setupTabCB) {
    okCB = std::move(cb);
    setupTabCallback = std::move(setupTabCB);
    RefreshOrderUI();
    CoRoutineHub::GetInstance()->startTask(RefreshTabUI());
}

Routine UITab::RefreshTabUI() {
    if (tabList.empty()) co_return;
    const auto setup =
        On(this, [this](int i, Text key, BaseScrollViewObject& row, bool& show) { SetupRow(i, key, &row, show); });
    if (scrollView) {
        scrollView->SetSort(order == SortOrder::ASCENDING ? BaseScrollView::SortByNumericNameAscending
                                                          : BaseScrollView::SortByNumericNameDesc);
        co_await scrollView->ShowList(tabList, setup, nullptr, 1);
    } else if (uiTable) {
        co_await uiTable->ShowListWitchInfo(tabList,
                                            On(this, [this](int i, Text key, BaseUITableObject& row, bool& show) {
                                                SetupRow(i, key, row.object().get<BaseScrollViewObject>(), show);
                                            }));
    }
    isInitialize = true;
}

// --- The tabs

void UITab::SetupRow(int index, const Text& key, BaseScrollViewObject* row, bool& show) {
    // Stays false on the early returns below, so a row of the wrong type, without a key or
    // switched off does not show.
    show = false;
    auto* const tab = dynamic_cast<UITabObject*>(row);
    if (!tab) return logWarning("Get UITabObject failed [2] (key: " + key + ")");
    // The kind is that of the row, not of this UITab: with quest and daily, the entry
    // uitab_state_quest_daily set to 1 hides the tab.
    if (key.empty() || ConfigIntData::GetInstance()->GetConfig("uitab_state_" + tab->displayType + "_" + key) == 1)
        return;
    tab->SetupUID(format(Caption::Get("2_lobby_sort_format_5+id"), index, key));
    tab->Setup(tab->displayType, key, key == activeTab, On(this, [this](Text tabKey) { SelectTabCB(tabKey); }));
    // Only after Setup(), since a row without key or callback switches itself off again in
    // onEnabled().
    tab->object().active(true);
    setupTabCallback(tab, key);
    if (UIButton* const button = tab->object().get<UIButton>()) {
        button->buttonID = key;
        button->RegisterID();
    }
    show = true;
}

Text UITab::choice() const { return activeTab + " " + toText(int(order)); }

void UITab::SelectTabCB(Text tabKey) {
    if (tabKey == activeTab) return;
    // Changed before the callback, which may read activeTab to fill the page.
    activeTab = std::move(tabKey);
    RefreshTabSelection();
    okCB();
}

void UITab::ChangeOrder() {
    // Leaves the tabs where they are: only the arrows change, and the page hears of it through
    // okCB.
    order = order == SortOrder::ASCENDING ? SortOrder::DESCENDING : SortOrder::ASCENDING;
    RefreshOrderUI();
    okCB();
}

void UITab::RefreshTabSelection() {
    const List<Ref<Object>> rows = scrollView ? scrollView->GetSortObjects() : uiTable->GetSortObjects();
    for (const auto& row : rows) {
        auto* const tab = row->get<UITabObject>();
        if (!tab) continue;
        tab->Mark(tab->key == activeTab);
        // Runs again at each change of tab, so a SetupTab callback must bear being called
        // repeatedly for one tab.
        setupTabCallback(tab, tab->key);
    }
}

void UITab::RefreshOrderUI() {
    order_ascending->active(order == SortOrder::ASCENDING);
    order_descending->active(order == SortOrder::DESCENDING);
}
