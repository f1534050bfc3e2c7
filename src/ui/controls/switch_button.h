/*
 * Two switches between an open and a close side, both driven by the flag active. Switch turns the
 * flag over and UpdateUI brings the objects in line with it, so code that sets active directly
 * must call UpdateUI afterwards.
 */
#pragma once
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_sprite.h"

// Shows one of two pictures and changes between them.
class SwitchButton : public Component {
    COMPONENT(SwitchButton, Component)
public:
    SLOT(UISprite, open);
    SLOT(UISprite, close);
    FIELD(bool, active) = true;

    OPERATION(Switch)
    void Switch();
    void UpdateUI();

protected:
    // Applies the starting value, or one set while the component was off.
    void onEnabled() override { UpdateUI(); }
};

// The same with any number of objects on each side.
class SwitchObjectButton : public Component {
    COMPONENT(SwitchObjectButton, Component)
public:
    SLOT(Object, open);
    SLOTS(Object, open_list);
    SLOT(Object, close);
    SLOTS(Object, close_list);
    FIELD(bool, active) = true;

    OPERATION(Switch)
    OPERATION(ForceOpen)
    OPERATION(ForceClose)
    void Switch() { show(!active); }
    void ForceOpen() { show(true); }
    void ForceClose() { show(false); }
    bool IsOpenObjectActive() const { return active; }
    void UpdateUI();

protected:
    void onEnabled() override { UpdateUI(); }

private:
    // Switch, ForceOpen and ForceClose meet here.
    void show(bool isOpen);
};
