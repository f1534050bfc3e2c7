#pragma once
#include <functional>

#include "engine/base/map.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/sort_n_filter_options.h"

class BaseScrollView;
class UISortNFilter;

// How a list is sorted and filtered: stands beside it with its buttons, and remembers what the player chose.
//
//   <sorting name="sorting" component="UISortNFilterHint"/>                       in the page's template
//   sorting->Initialize(DisplayTypeData::CARD, On(this, [this] { ShowCards(); }));
class UISortNFilterHint : public Component {
    COMPONENT(UISortNFilterHint, Component)
public:
    SLOT(UISprite, order_ascending);
    SLOT(UISprite, order_descending);
    FIELD(Color, order_normalColor) = Color::bytes(59, 47, 92);  // as icons on buttons are
    FIELD(Color, order_disableColor) { 0.5f, 0.5f, 0.5f, 1 };
    SLOT(UILabel, sortLabel);
    SLOT(UILabel, filterLabel);
    SLOT(Object, filterMark);  // while one is on
    SLOT(UIButton, orderBtn);
    SLOT(UIButton, openUiBtn_filter);
    SLOT(UIButton, openUiBtn);
    OPERATION(OpenSort)
    OPERATION(OpenFilter)
    OPERATION(OnClick)
    OPERATION(ChangeOrderDirectly)

    Text displayType = "";  // the kind of list, of DisplayTypeData
    Text sortType = "";     // the chosen order, such as "LEVEL"
    List<Text> sortList;    // those that are offered
    List<Text> filterList;  // the ticked filters, such as "RARE_3"
    List<Text> displayFilter;
    bool isIntersection = false;  // whether a row must pass all of them
    SortOrder order = SortOrder::ASCENDING;
    // How many rows would be left with such filters; set by who shows the list, if that is known.
    std::function<int(const List<Text>& filterList, bool isIntersection)> countWith;

    // The callback hears of each change by the player.
    void Initialize(std::string_view displayType, Callback<> cb);
    // All of it in a word: the rows are about() something else with another choice.
    Text choice() const;
    void UpdateUI();
    void ForceSwitchStatus(bool ready);
    // Tells in an empty list whether it is the filter that hides everything. hasAny: there are rows without it.
    void ShowEmpty(BaseScrollView& list, int count, bool hasAny = true);

    // Each opens the page with the choices; that of both when there is none of its own.
    void OpenSort();
    void OpenFilter();
    void OnClick();
    void ChangeOrderDirectly();

    // Gives a row's own value for a group of filters; -1 when it has none. values: the ones that are ticked.
    using GetCheckValueFunc = std::function<int(std::string_view group, const List<int>& values)>;

    // Whether a row passes in one of the groups; with isIntersection, in all of them, against each of their values.
    static bool CheckMatch(const Map<Text, List<int>>& matchList, const GetCheckValueFunc& GetCheckValue,
                           bool isIntersection);
    // The same for filters as texts, such as "RARE_3". Without any filter every row passes.
    static bool passes(const List<Text>& filterList, const GetCheckValueFunc& GetCheckValue, bool isIntersection);

private:
    void Open(std::string_view configKey);
    void SortNFilterCB(SortOrder order, Text sortType, List<Text> filterList, bool isIntersection);
    std::string saveKey() const { return SortNFilterOptions::saveKey(displayType); }

    Callback<> okCB;
    bool isInitialize = false;
};
