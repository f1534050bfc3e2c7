#pragma once
#include "engine/toolkit/button.h"
#include "engine/toolkit/ui_sprite.h"

// Keeps its button off for a while after each click.
class UICoolDown : public Component {
    COMPONENT(UICoolDown, Component)
public:
    SLOT(Button, button);        // left out: the one on the object
    SLOT(UISprite, coolDownUI);  // empties as the time passes
    FIELD(float, coolDownSeconds) = 1;
    FIELD(bool, isCDingWhenStart) = false;

protected:
    void onFirstFrame() override;
    void onMotion() override;

private:
    void begin();
    float timer_second = -1;
};
