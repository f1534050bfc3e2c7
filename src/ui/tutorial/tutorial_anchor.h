#pragma once
#include "engine/toolkit/ui_widget.h"

// Lights up the control whose id it follows, wherever that moves, and slides to the next one. In a step of a tutorial.
class TutorialAnchor : public Component {
    COMPONENT(TutorialAnchor, Component)
public:
    SLOT(Object, fromAbove);  // hands that point at it; the other one is hidden
    SLOT(Object, fromBelow);
    Text FollowButtonID = "";

protected:
    void onEnabled() override;
    void onLateFrame() override;

private:
    Ref<Object> go;     // the control
    Rect from, shown;   // in the space around
    float sliding = 1;  // share of the way from there
};
