#pragma once
#include "engine/base/callback.h"
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_sprite.h"

// A box with a tick that each click puts in or takes away.
class CheckBox : public Component {
    COMPONENT(CheckBox, Component)
public:
    SLOT(UISprite, tick);
    FIELD(bool, active) = false;
    Callback<bool> clkCB;

    OPERATION(SwitchStatus)
    void SwitchStatus();
    bool GetStatus() const { return active; }

protected:
    void onEnabled() override;
};
