/*
 * Holds the state of the sorting and filtering page between its opening and its closing. The
 * opener fills the public fields, closeCB among them, and calls Open() last. Cancel() only hides
 * the object, so closeCB is not called and the opener keeps its old choice.
 */
#pragma once
#include "engine/tween/tweener.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/sort_n_filter_options.h"

// The page on which the player chooses how a list is sorted and filtered. It works on a copy, and hands it back with
// OK. Each UISortNFilterHint opens the same one.
class UISortNFilter : public Component {
    COMPONENT(UISortNFilter, Component)
public:
    using Order = SortOrder;
    SLOT(Tweener, startAnimate);
    SLOT(BaseScrollView, sortScrollView);
    SLOT(BaseScrollView, filterScrollView);
    SLOT(UILabel, sortHintLabel);
    SLOT(UILabel, filterHintLabel);
    SLOT(Object, order_ascending);
    SLOT(Object, order_descending);
    SLOT(SwitchObjectButton, filterTypeSwitch);
    SLOT(UIButton, clearBtn);
    SLOT(UIButton, showBtn);  // counts what is left
    SLOT(UILabel, showLabel);
    OPERATION(Ok)
    OPERATION(Cancel)
    OPERATION(ChangeOrder)
    OPERATION(SetOrder)
    OPERATION(TriggerFilterType)
    OPERATION(ClearFilters)

    Text displayType = "";
    Order order = Order::ASCENDING;
    Text sortType;
    bool isIntersection = false;
    // The opener hands over copies, since ticks made here must not show in its own lists before
    // OK.
    List<Text> sortTypeList, filterList, displayFilter;
    Callback<Order, Text, List<Text>, bool> closeCB;
    std::function<int(const List<Text>& filterList, bool isIntersection)> countWith;  // see UISortNFilterHint

    // The fields outlive Close(), so whoever opens the page sets them all again first.
    void Open() { object().active(true); }
    void Close() { object().active(false); }
    void Ok();
    void Cancel() { Close(); }
    void ChangeOrder() { SetOrder(Flipped(order)); }
    void SetOrder(Order order);
    void TriggerFilterType();
    void ClearFilters();
    void SelectSortCB(Text key);
    void SelectFilterCB(Text key);

    // Only 1 means ascending; 0 and the rest become descending, so a caller rules out an unset
    // value first, as UISortNFilterHint::Initialize does.
    static Order GetOrderByInt(int order) { return order == 1 ? Order::ASCENDING : Order::DESCENDING; }
    // Whatever is not ascending flips to ascending, NONE included.
    static Order Flipped(Order order) { return order == Order::ASCENDING ? Order::DESCENDING : Order::ASCENDING; }

protected:
    void onEnabled() override;

private:
    void ShowOrder();
    void ShowChoices(const char* kind, const Slot<BaseScrollView>& view, const Slot<UILabel>& hint,
                     const List<Text>& keys);
    void MarkChosen();
    void ShowCount();
    bool IsChosen(std::string_view kind, const Text& key) const;
};
