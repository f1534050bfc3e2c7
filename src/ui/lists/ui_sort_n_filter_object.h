#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"

// One choice of a list of them, such as an order or a filter.
class UISortNFilterObject : public BaseScrollViewObject {
    COMPONENT(UISortNFilterObject, BaseScrollViewObject)
public:
    SLOT(UILabel, typeLabel);
    SLOT(Object, isSelectThis);  // shown while it is chosen
    FIELD(Text, displayType);    // "sort" or "filter": its captions are "2_lobby_sort_LEVEL"
    OPERATION(OnClk)

    bool isThis = false;  // chosen
    Text key;             // a text behind an "@" is its label
    Callback<Text> cb;

    void Setup(std::string_view displayType, const Text& key, bool isThis, Callback<Text> cb);
    void Mark(bool isThis);
    virtual void OnClk() { cb(key); }
    void DisableThis() { object().active(false); }
    virtual void RefreshUI();

protected:
    void onEnabled() override;
};
