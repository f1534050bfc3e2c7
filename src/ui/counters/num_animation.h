#pragma once
#include "engine/toolkit/ui_label.h"

// Runs a number on a label up or down to its target.
class NumAnimation : public Component {
    COMPONENT(NumAnimation, Component)
public:
    SLOT(UILabel, num);  // left out: the one on the object
    FIELD(int, current) = 0;
    FIELD(int, target) = 0;
    FIELD(float, speed) = 5000;  // a second, at least
    FIELD(int, gap) = 5;         // and at least this part of the way in a frame

    void Setup(int t);
    void ForceUpdateUI();

protected:
    void onEnabled() override;
    void onMotion() override;
    void onDisabled() override { isShown = false; }

private:
    bool isShown = false;  // the same number does not run up once more
};
