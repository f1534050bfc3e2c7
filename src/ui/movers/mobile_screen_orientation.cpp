/*
 * Turns the change in acceleration since enabling into angles, smooths them in m_tagerTransform,
 * and brings the targets towards them on late frames. Smoothing happens twice: the angles go a
 * fixed share of the way, then the objects go a share that depends on frame time. Enabling again
 * takes a new neutral pose.
 */
#include "ui/movers/mobile_screen_orientation.h"

#include <algorithm>

#include "engine/frame/game_clock.h"
#include "engine/input/input.h"

DEFINE_COMPONENT(MobileScreenOrientation)

void MobileScreenOrientation::onEnabled() { m_initMobileOrientation = Input::acceleration(); }

bool MobileScreenOrientation::Follows(MotionAxial axis) const {
    using enum MotionAxial;
    // All counts just when both fields hold it; None in the first, or the same axis twice, follows
    // nothing.
    if (motionAxial1 == All) return motionAxial2 == All;
    if (motionAxial1 == None || motionAxial2 == All || motionAxial1 == motionAxial2) return false;
    return axis == motionAxial1 || axis == motionAxial2;
}

static void move(const Ref<Object>& object, Vec3 place, float share) {
    if (object) object->position(object->position() + (place - object->position()) * share);
}

// Blends the four numbers and scales them back to length 1, as a rotation needs.
static Rotation between(const Rotation& a, Rotation b, float share) {
    const float along = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    if (along < 0) b = Rotation(-b.x, -b.y, -b.z, -b.w);  // the shorter way round
    const auto mix = [share](float from, float to) { return from + (to - from) * share; };
    const Rotation r(mix(a.x, b.x), mix(a.y, b.y), mix(a.z, b.z), mix(a.w, b.w));
    const float length = std::sqrt(r.x * r.x + r.y * r.y + r.z * r.z + r.w * r.w);
    return Rotation(r.x / length, r.y / length, r.z / length, r.w / length);
}

void MobileScreenOrientation::onLateFrame() {
    using enum MotionAxial;
    if (!target || (motionAxial1 == None && motionAxial2 == None)) return;
    const Vec3 d = Input::acceleration() - m_initMobileOrientation;
    // With maxTilt 35, a z change of 0.2 aims at 7 degrees under All and at -7 otherwise.
    const float zTilt = motionAxial1 == All ? maxTilt : -maxTilt;
    const Vec3 aim = Vec3(d.y * maxTilt, -d.x * maxturnSpeed, d.z * zTilt).scaled(ReversePosition);
    constexpr float kShare = 0.2f;  // of the way, each frame
    Vec3& angles = m_tagerTransform;
    if (Follows(x)) angles.x += (aim.x - angles.x) * kShare;
    if (Follows(y)) angles.y += (aim.y - angles.y) * kShare;
    if (Follows(z)) angles.z += (aim.z - angles.z) * kShare;

    // At 60 frames a second and sensitivity 15 it is 0.25; the clamp keeps a slow frame from
    // overshooting.
    const float share = std::clamp(GameClock::frameTime() * sensitivity, 0.f, 1.f);
    // A turn about y becomes a shift along x: 10 degrees at a rate of 1.5 give 15 units.
    const Vec3 place = Vec3(angles.y, -angles.x, angles.z) * posRate;
    if (motionMode != MotionMode::Rotation) move(target, place, share);
    // The second object moves in this mode and not in All.
    if (motionMode == MotionMode::Postion) return move(targetRev, place * -0.5f, share);
    target->rotation(between(target->rotation(), Rotation::euler(angles), share));
}
