/*
 * Lets the player choose one sort type, an order and a set of filters, and hands them to closeCB
 * on Ok. The chosen values live in this object; the choice rows report a pressed key, the value
 * changes, and MarkChosen then derives the count and the marks of the rows from it anew. Opening
 * the screen draws all of it from the current values, so they have to be set before it is enabled.
 */
#include "ui/lists/ui_sort_n_filter.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "ui/lists/ui_filter_group.h"

DEFINE_COMPONENT(UISortNFilter)

void UISortNFilter::onEnabled() {
    // Ok calls closeCB without a check, so the screen does not stay open without one.
    if (!closeCB) return Close();
    startAnimate->restart();
    if (isIntersection)
        filterTypeSwitch->ForceClose();
    else
        filterTypeSwitch->ForceOpen();
    ShowOrder();
    ShowCount();
    ShowChoices("sort", sortScrollView, sortHintLabel, sortTypeList);
    ShowChoices("filter", filterScrollView, filterHintLabel, displayFilter);
}

void UISortNFilter::Ok() {
    closeCB(order, sortType, filterList, isIntersection);
    Close();
}

void UISortNFilter::SetOrder(Order newOrder) {
    order = newOrder;
    ShowOrder();
}

void UISortNFilter::ShowOrder() {
    order_ascending->active(order == Order::ASCENDING);
    order_descending->active(order == Order::DESCENDING);
}

void UISortNFilter::TriggerFilterType() {
    isIntersection = !isIntersection;
    filterTypeSwitch->Switch();
    ShowCount();
}

void UISortNFilter::ClearFilters() {
    filterList = kEmpty;
    MarkChosen();
}

void UISortNFilter::ShowCount() {
    clearBtn->SetStateCustom(!filterList.empty());
    // Without countWith the count is -1, which gives the plain caption and leaves the button in
    // its normal state; 0 differs, as it means that nothing matches.
    const int count = countWith ? countWith(filterList, isIntersection) : -1;
    showBtn->SetStateCustom(count != 0);
    showLabel->text(count < 0 ? Caption::Get("2_lobby_sfo_done") : Caption::Get("2_lobby_sfo_show", count));
}

// --- The choices

bool UISortNFilter::IsChosen(std::string_view kind, const Text& key) const {
    return kind == "sort" ? key == sortType : filterList.contains(key);
}

void UISortNFilter::ShowChoices(const char* kind, const Slot<BaseScrollView>& view, const Slot<UILabel>& hint,
                                const List<Text>& keys) {
    hint->text(Caption::GetEmptyCaption("2_lobby_" + std::string(kind) + "_hint_" + displayType));
    if (!view) return;
    view->SetSort(BaseScrollView::SortByNumericNameAscending);
    // Compared as a string_view, because two plain char pointers would be compared by address. The
    // setup functions below keep kind as a pointer, so it must outlive the rows; the callers pass
    // literals.
    const auto choose = On(this, [this, isSort = kind == std::string_view("sort")](Text key) {
        isSort ? SelectSortCB(key) : SelectFilterCB(key);
    });
    const auto start = [](Routine filling) { CoRoutineHub::GetInstance()->startTask(std::move(filling)); };
    if (view->ObjectTemplate->object().get<UIFilterGroup>()) {
        const auto setupChoice = On(this, [=, this](const Text& key, const Ref<UISortNFilterObject>& choice) {
            // A group holds just some of the keys, so the number comes from the whole list: the
            // key at index 7 ends in _007.
            choice->SetupUID(format("{0}_{1:000}", displayType, keys.indexOf(key)));
            choice->Setup(kind, key, IsChosen(kind, key), choose);
        });
        return start(view->ShowList<UIFilterGroup>(
            UIFilterGroup::groupsOf(keys),
            [setupChoice](int i, const List<Text>& group, UIFilterGroup& row, bool&) {
                row.SetupUID(format("{0:000}", i));
                row.Setup(group, setupChoice);
            },
            nullptr, 1));
    }
    const auto setup = On(this, [this, kind, choose](int i, Text key, UISortNFilterObject& row, bool&) {
        row.SetupUID(format("{0}_{1:000}", displayType, i));
        row.Setup(kind, key, IsChosen(kind, key), choose);
    });
    start(view->ShowList<UISortNFilterObject>(keys, setup, nullptr, 1));
}

void UISortNFilter::SelectSortCB(Text key) {
    sortType = std::move(key);
    MarkChosen();
}

void UISortNFilter::SelectFilterCB(Text key) {
    // A toggle: remove fails for a key that is not chosen yet, and then it is added.
    if (!filterList.remove(key)) filterList.add(key);
    MarkChosen();
}

void UISortNFilter::MarkChosen() {
    ShowCount();
    // All active choices are marked again, not just the pressed one, since a new sort type also
    // takes the mark from the old one.
    object().eachInChildren<UISortNFilterObject>([this](UISortNFilterObject& choice) {
        if (choice.object().isActiveInScene()) choice.Mark(IsChosen(choice.displayType, choice.key));
    });
}
