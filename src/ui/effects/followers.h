#pragma once
#include "engine/camera/drawable.h"
#include "engine/effect/particles.h"
#include "engine/scene/slot.h"

// Stands wherever another object does.
class UIFollower : public Component {
    COMPONENT(UIFollower, Component)
public:
    SLOT(Object, target);

protected:
    void onLateFrame() override;
};

// The shadow on the ground below a figure: smaller the higher it jumps, and gone at a height of 10.
class FollowingShadow : public Component {
    COMPONENT(FollowingShadow, Component)
public:
    SLOT(Object, Following);

protected:
    void onFrame() override;
};

// Puts the effects inside of it on top of what they belong to.
class FxLayerControlByParent : public Component {
    COMPONENT(FxLayerControlByParent, Component)
public:
    SLOT(Drawable, target);   // none: the nearest one around
    SLOTS(Particles, nodes);  // none: all that are below
    FIELD(bool, needAutoSetOrder) = true;
    FIELD(bool, needAutoSetLayer) = true;

protected:
    void onEnabled() override;

private:
    bool isInitialize = false;
};

class CameraRotateAround : public Component {
    COMPONENT(CameraRotateAround, Component)
public:
    FIELD(float, RotSpeed) = 0.5f;  // degrees each fixed step

protected:
    void onFixedStep() override { object().turn({0, RotSpeed, 0}); }
};
