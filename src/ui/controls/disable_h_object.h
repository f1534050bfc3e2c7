#pragma once
#include "engine/toolkit/ui_widget.h"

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

// Paints a widget black instead, such as the picture of a companion.
class UIShadowkMode : public Component {
    COMPONENT(UIShadowkMode, Component)
public:
    SLOT(UIWidget, target);  // left out, the one on the object
    FIELD(Color, originColor) = kWhite;

protected:
    void onCreated() override;
    void onEnabled() override;
};
