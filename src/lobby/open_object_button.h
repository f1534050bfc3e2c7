#pragma once
#include "engine/scene/slot.h"
#include "engine/tween/tweener.h"

// Shows and hides a part of its page.
class OpenObjectButton : public Component {
    COMPONENT(OpenObjectButton, Component)
public:
    SLOT(Object, target);
    SLOT(Tweener, tweener);  // played when the target appears; left out, the target's own
    OPERATION(SwitchStatus)

    void SwitchStatus();
    bool IsVisible() const { return target && target->isActiveInScene(); }

protected:
    void onEnabled() override;
};
