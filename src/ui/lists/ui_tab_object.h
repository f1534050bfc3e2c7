#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/ui_sort_n_filter_object.h"
#include "ui/marks/hint_ui.h"

// One tab of a UITab:
//
//   <tab style="row" name="ObjectTemplate" component="UITabObject" hint.component="HintUISetByKey" displayType="quest"
//        onClick="UITabObject.OnClk"/>
//
// locker.component="Locker" with its conditions keeps it closed for a while.
class UITabObject : public UISortNFilterObject {
    COMPONENT(UITabObject, UISortNFilterObject)
public:
    SLOT(HintUISetByKey, hint);     // what waits behind the tab
    SLOT(HintNewTimeUI, hintTime);  // whoever fills the tab says since when it is there
    SLOT(UISprite, icon);           // for the page to fill

    void OnClk() override;
    void RefreshUI() override;
};

// A tab that stands alone.
class UITabObject_light : public Component {
    COMPONENT(UITabObject_light, Component)
public:
    SLOT(UILabel, valueLabel);
    SLOT(Object, isSelectThis);
    OPERATION(OnClk)

    bool isThis = false;
    Text key;
    Callback<Text> cb;
    void OnClk() { cb(key); }

protected:
    void onEnabled() override { isSelectThis->active(isThis); }
};
