#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/base_ui_table.h"
#include "ui/lists/ui_sort_n_filter_object.h"

// A filter with the sign of what it lets pass.
class UIFilterChoice : public UISortNFilterObject {
    COMPONENT(UIFilterChoice, UISortNFilterObject)
public:
    SLOT(UISprite, icon);  // of the UI's own
    SLOT(UISprite, sign);  // of the icons for elements and jobs
    void RefreshUI() override;
};

// A line of the page of filters: those of one kind, such as all elements.
class UIFilterGroup : public BaseScrollViewObject {
    COMPONENT(UIFilterGroup, BaseScrollViewObject)
public:
    SLOT(UILabel, groupLabel);
    SLOT(BaseUITable, choices);

    // In their order; kinds with a single filter share a line.
    static List<List<Text>> groupsOf(const List<Text>& filters);
    void Setup(const List<Text>& filters, const Callback<Text, Ref<UISortNFilterObject>>& setupChoice);
};
