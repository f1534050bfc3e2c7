#pragma once
#include "engine/base/vector.h"
#include "engine/scene/component.h"

// Beside a UIScrollView around texts or tables: shows their start whenever they, or the window, got another size.
class BeginsAtStart : public Component {
    COMPONENT(BeginsAtStart, Component)
protected:
    void onLateFrame() override;

private:
    Vec2 window_, content_;
};
