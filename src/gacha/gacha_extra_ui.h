#pragma once
#include "engine/toolkit/ui_label.h"

// What else there is to know about the chosen banner; a page of its own over the ferry.
class GachaExtraUI : public Component {
    COMPONENT(GachaExtraUI, Component)
public:
    SLOTS(UILabel, hint_fixed);
    SLOTS(UILabel, hint_dynamic);

    void RefreshUI();
    // A label for each text; those that are left over or get an empty one are hidden.
    static void SetHint(const List<Text>& hintList, const List<Slot<UILabel>>& labels);

protected:
    void onEnabled() override { RefreshUI(); }
};
