/*
 * Declares a list row that remembers its stat and value, so that it can draw itself again each
 * time it is enabled. Which Setup was called last decides between a whole number and a percentage.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/base_scroll_view_object.h"

// One stat of a piece of gear. What is 0 is left out.
class UIEquipAbility : public BaseScrollViewObject {
    COMPONENT(UIEquipAbility, BaseScrollViewObject)
public:
    SLOT(UISprite, icon);
    SLOT(UILabel, ability);
    SLOT(UILabel, enhance);
    FIELD(bool, invisibleWhenZero) = true;

    void Setup(const Text& key, int value);
    void Setup_double(const Text& key, double percent);

protected:
    void onEnabled() override { RefreshUI(); }

private:
    void RefreshUI();

    Text key = "";
    bool isInt = false;
    double theValue = 0;
};
