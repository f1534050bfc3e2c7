#pragma once
#include "engine/tween/tweener.h"

// Repeats the motion of its object whenever that is shown, for pages that come back:
//
//   <box component="TweenShift Entrance" TweenShift.from="0,-60" TweenShift.duration="0.25" TweenShift.ease="OutCubic">
class Entrance : public Component {
    COMPONENT(Entrance, Component)
public:
    void skip() const;

protected:
    void onEnabled() override;
};
