#pragma once
#include "ui/controls/ui_toggle.h"

// Makes one group of toggles that stand for keys, one key each.
class UIToggleKeyGroup : public Component {
    COMPONENT(UIToggleKeyGroup, Component)
public:
    FIELD(int, group) = 0;
    FIELD(List<Text>, key);
    SLOTS(UIToggle, list);

protected:
    void onFirstFrame() override;
};
