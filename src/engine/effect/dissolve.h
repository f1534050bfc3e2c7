#pragma once
#include "engine/scene/component.h"

// The last picture fades over the next ones whenever its object is shown or hidden, so that no page cuts in:
//
//   <panel component="Dissolve"> ... </panel>
class Dissolve : public Component {
    COMPONENT(Dissolve, Component)
public:
    static void begin();
    // It does not fade in this frame.
    static void hold();
    // Step of the frame loop, over all that the frame shows.
    static void draw();

protected:
    void onEnabled() override { begin(); }
    void onDisabled() override { begin(); }
};
