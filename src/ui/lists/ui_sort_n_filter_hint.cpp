/*
 * Keeps the sorting and filtering of one list and tells the list's owner when it changes.
 * Initialize() loads the saved choice for a kind of list. Open() copies it to the shared page, and
 * SortNFilterCB() takes the result back, saves what differs, redraws and only then calls okCB. The
 * static passes() and CheckMatch() use no state of the component, so they judge a row by whatever
 * filters they are given.
 */
#include "ui/lists/ui_sort_n_filter_hint.h"

#include "core/caption.h"
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(UISortNFilterHint)

void UISortNFilterHint::Initialize(std::string_view type, Callback<> cb) {
    // Taken before the early return below, so a repeated call still replaces the callback.
    okCB = std::move(cb);
    if (TutorialSystem::InTutorial()) filterList = kEmpty;  // a guide may point at what they hide
    // The same kind again keeps the choices made since; another kind starts without filters and
    // loads its own.
    if (std::exchange(isInitialize, true) && displayType == type) return UpdateUI();
    displayType = type;
    filterList = kEmpty;
    const SortNFilterOptions options = SortNFilterOptions::of(type);
    sortList = options.sorts;
    displayFilter = options.filters;

    sortType = ClientConfig::Get<Text>(saveKey());
    // A sort that is not among the offered ones gives way to the first of them.
    if (!sortList.empty() && !sortList.contains(sortType)) sortType = sortList.front();
    // The same key is read as text, int and bool, one for each part of the choice. An int below 1
    // counts as no saved order; then that of the options applies, and if it is NONE, order keeps
    // its value.
    const int saved = ClientConfig::Get<int>(saveKey());
    if (saved >= 1)
        order = UISortNFilter::GetOrderByInt(saved);
    else if (options.order != SortOrder::NONE)
        order = options.order;
    isIntersection = ClientConfig::Get<bool>(saveKey());
    UpdateUI();
}

Text UISortNFilterHint::choice() const {
    Text all = format("{0} {1} {2}", sortType, int(order), int(isIntersection));
    // The filters go in as they stand in the list, so RARE_3 before RARE_4 and the reverse give
    // different texts.
    for (const Text& filter : filterList) all += " " + filter;
    return all;
}

void UISortNFilterHint::UpdateUI() {
    order_ascending->object().active(order == SortOrder::ASCENDING);
    order_descending->object().active(order == SortOrder::DESCENDING);
    sortLabel->text(Caption::Get("2_lobby_sort_" + sortType));
    filterLabel->text(Caption::Get(filterList.empty() ? "2_lobby_filter_0" : "2_lobby_filter_1"));
    filterMark->active(!filterList.empty());
    openUiBtn_filter->object().active(!displayFilter.empty());
    openUiBtn->object().active(!sortList.empty());
}

void UISortNFilterHint::ForceSwitchStatus(bool ready) {
    openUiBtn->SetStateCustom(ready);
    openUiBtn_filter->SetStateCustom(ready);
    orderBtn->enable(ready);
    // Both are tinted, though UpdateUI() shows at most one, so the colour still fits after the
    // order is flipped.
    for (const auto& mark : {order_ascending, order_descending})
        mark->color(ready ? order_normalColor : order_disableColor);
}

void UISortNFilterHint::ShowEmpty(BaseScrollView& list, int count, bool hasAny) {
    list.SetEmptyHint(count);
    if (count == 0 && hasAny && !filterList.empty()) list.sayInstead(Caption::Get("2_lobby_filter_nothing"));
}

// --- The page with the choices

void UISortNFilterHint::OpenSort() { Open("2_lobby_sort"); }
void UISortNFilterHint::OpenFilter() { Open("2_lobby_filter"); }
void UISortNFilterHint::OnClick() { Open(""); }

void UISortNFilterHint::Open(std::string_view key) {
    const auto configured = [&](const char* part) {
        // "2_lobby_sort" with "_uiBundle" looks up "2_lobby_sort_uiBundle"; an empty key gives
        // empty texts.
        return key.empty() ? Text() : ConfigStringData::GetInstance()->GetConfig(std::string(key) + part);
    };
    const Ref<UISortNFilter> page = LobbyMode::GetSortNFilterUI(configured("_uiBundle"), configured("_uiAsset"));
    if (!page)
        return UIPopUp_::Open(Caption::Get("2_lobby_sfo_error_title"), Caption::Get("2_lobby_sfo_error_msg"), nullptr);
    page->displayType = displayType;
    page->order = order;
    page->sortType = sortType;
    page->sortTypeList = sortList.copy();
    page->filterList = filterList.copy();
    page->displayFilter = displayFilter.copy();
    page->isIntersection = isIntersection;
    page->countWith = countWith;
    page->closeCB = On(this, [this](SortOrder order, Text sortType, List<Text> filterList, bool isIntersection) {
        SortNFilterCB(order, sortType, filterList, isIntersection);
    });
    page->Open();
}

void UISortNFilterHint::SortNFilterCB(SortOrder newOrder, Text newSort, List<Text> newFilters, bool mustMatchAll) {
    // Compared with the old values, so this must stand before they are overwritten. The filters
    // are not saved.
    if (newSort != sortType) ClientConfig::Set(saveKey(), newSort);
    if (newOrder != order) ClientConfig::Set(saveKey(), int(newOrder));
    if (mustMatchAll != isIntersection) ClientConfig::Set(saveKey(), mustMatchAll);
    order = newOrder;
    sortType = std::move(newSort);
    filterList = newFilters.copy();
    isIntersection = mustMatchAll;
    UpdateUI();
    okCB();
}

void UISortNFilterHint::ChangeOrderDirectly() {
    order = UISortNFilter::Flipped(order);
    ClientConfig::Set(saveKey(), int(order));
    UpdateUI();
    okCB();
}

// --- Which rows pass

bool UISortNFilterHint::CheckMatch(const Map<Text, List<int>>& matchList, const GetCheckValueFunc& GetCheckValue,
                                   bool isIntersection) {
    // Without isIntersection one hit is enough. With it, a single value that differs fails the
    // row: RARE_3 and RARE_4 ticked together let nothing pass, as a row gives one value per group.
    for (const auto& [group, values] : matchList) {
        const int value = GetCheckValue(group, values);
        if (!isIntersection && values.contains(value)) return true;
        if (isIntersection && values.any([&](int wanted) { return wanted != value; })) return false;
    }
    return isIntersection;
}

bool UISortNFilterHint::passes(const List<Text>& filterList, const GetCheckValueFunc& GetCheckValue,
                               bool isIntersection) {
    Map<Text, List<int>> groups;
    for (size_t i = 0; i < filterList.size(); i++) {
        // "RARE_3" becomes group RARE with value 3. A key without a number is logged and skipped,
        // so it neither passes nor blocks a row.
        const List<Text> parts = split(filterList[i], "_");
        int value = 0;
        if (parts.size() < 2 || !parseNumber(parts[1], value)) {
            logWarning(format("Cannot parse filter key into int (idx:{0}, content:{1})", i, filterList[i]));
            continue;
        }
        const List<int>& values = groups[parts[0]];
        if (!values.contains(value)) values.add(value);
    }
    // Tested here because CheckMatch() would reject the row when there are no groups and
    // isIntersection is off.
    return groups.empty() || CheckMatch(groups, GetCheckValue, isIntersection);
}
