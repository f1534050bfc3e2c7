#pragma once
#include "engine/scene/slot.h"

// Hides objects while the player has switched shadow mode on. They learn of a change when they are next shown.
class DisableHObject : public Component {
    COMPONENT(DisableHObject, Component)
public:
    SLOTS(Object, objs);

protected:
    void onEnabled() override;
};

// The same for the camera below.
class DisableHCamera : public Component {
    COMPONENT(DisableHCamera, Component)
public:
    SLOT(Object, cam);  // left out, the child named "Camera"

protected:
    void onCreated() override;
    void onEnabled() override;
};
