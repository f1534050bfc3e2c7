#pragma once
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_widget.h"

// Shows a value from 0 to 1 by the width of its foreground, which is anchored inside the bar; and behind it what would
// come on top.
class UIProgressBar : public Component {
    COMPONENT(UIProgressBar, Component)
public:
    SLOT(UIWidget, foreground);
    SLOT(UIWidget, coming);
    FIELD(Handlers, onChange);  // also runs once on the first frame

    float value() const { return value_; }
    // Before the first frame this only replaces the start value.
    void value(float value);
    float gain() const { return gain_; }
    void gain(float gain);
    ACCESSORS(float, value)
    ACCESSORS(float, gain)

protected:
    void onCreated() override { showValue(); }
    void onFirstFrame() override;
    virtual void showValue();

private:
    float value_ = 0, gain_ = 0;
    bool hasStarted_ = false;
};
