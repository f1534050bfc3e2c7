#pragma once
#include "engine/scene/component.h"

// Beside a BaseScrollView in a dialog: the list is no higher than its rows need, and at most as high as its template
// says.
class HighAsRows : public Component {
    COMPONENT(HighAsRows, Component)
public:
    FIELD(int, least) = 260;  // an empty list tells why

protected:
    void onCreated() override;
    void onLateFrame() override;

private:
    int most_ = 0;
};
