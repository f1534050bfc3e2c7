#pragma once
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"

// Moves or turns a picture a little as the player tilts the phone, and another one the other way.
class MobileScreenOrientation : public Component {
    COMPONENT(MobileScreenOrientation, Component)
public:
    enum class MotionAxial { All = 1, None = 2, x = 3, y = 4, z = 5 };
    enum class MotionMode { Postion = 1, Rotation = 2, All = 3 };

    FIELD(MotionAxial, motionAxial1) = MotionAxial::y;  // the axes that follow: one, two different ones, or both All
    FIELD(MotionAxial, motionAxial2) = MotionAxial::None;
    FIELD(MotionMode, motionMode) = MotionMode::Rotation;
    SLOT(Object, target);
    SLOT(Object, targetRev);                     // moves half as far the other way
    FIELD(Vec3, ReversePosition) = { 1, 1, 1 };  // -1 turns an axis round
    FIELD(float, sensitivity) = 15;
    FIELD(float, maxturnSpeed) = 35;  // degrees, like the next one
    FIELD(float, maxTilt) = 35;
    FIELD(float, posRate) = 1.5f;  // units a degree

protected:
    void onEnabled() override;
    void onLateFrame() override;

private:
    bool Follows(MotionAxial axis) const;

    Vec3 m_initMobileOrientation;  // as the phone was held at first
    Vec3 m_tagerTransform;         // where it is going to, in degrees
};
