#pragma once
#include "engine/toolkit/ui_label.h"

// Colours a number by whether it is more or less than another one, such as a stat after a change.
class CompareValue_ChangeColor : public Component {
    COMPONENT(CompareValue_ChangeColor, Component)
public:
    SLOT(UILabel, value1);
    SLOT(UILabel, value2);
    FIELD(Color, MoreThan) = kWhite;  // left white, both come from the configuration
    FIELD(Color, LessThan) = kWhite;

protected:
    void onFirstFrame() override;
    void onMotion() override;
};
