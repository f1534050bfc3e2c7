/*
 * Does the arithmetic behind turns and transforms. Rotations are quaternions, built from an axis
 * and an angle, combined by the product and applied by turn. Matrix::of turns the three unit axes
 * and scales them, and euler() reads its angles back from axes turned the same way. Both inverses
 * work out the axes first, because the new origin is found with them.
 */
#include "engine/base/matrix.h"

#include <algorithm>
#include <numbers>

namespace {
constexpr float kDegree = std::numbers::pi_v<float> / 180;

float fullCircle(float radians) {
    const float degrees = radians / kDegree;
    // A tiny negative angle such as -0.00001 plus 360 rounds to 360 in float; the next line makes
    // that 0.
    const float wrapped = degrees < 0 ? degrees + 360 : degrees;
    return wrapped >= 360 ? 0 : wrapped;
}
Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
}  // namespace

Rotation Rotation::about(Vec3 axis, float degrees) {
    const float length = axis.length();
    if (length == 0) return {};
    // A quaternion carries half the angle, and dividing by length allows an axis of any length: 90
    // degrees about (0, 2, 0) gives y and w of about 0.707.
    const Vec3 v = axis * (std::sin(degrees * kDegree / 2) / length);
    return Rotation(v.x, v.y, v.z, std::cos(degrees * kDegree / 2));
}

Rotation Rotation::euler(Vec3 d) { return about({0, 1, 0}, d.y) * about({1, 0, 0}, d.x) * about({0, 0, 1}, d.z); }

Vec3 Rotation::euler() const {
    const Vec3 right = turn({1, 0, 0}), up = turn({0, 1, 0}), forward = turn({0, 0, 1});
    const float x = std::asin(std::clamp(-forward.y, -1.f, 1.f));
    // Looking straight up or down, turns about y and z are the same; all of it then counts as y.
    if (std::abs(forward.y) > 0.99999f) return {fullCircle(x), fullCircle(std::atan2(-right.z, right.x)), 0};
    return {fullCircle(x), fullCircle(std::atan2(forward.x, forward.z)), fullCircle(std::atan2(right.y, up.y))};
}

Vec3 Rotation::turn(Vec3 v) const {
    const Vec3 axis{x, y, z};
    // Short form of q * v * inverse of q; it holds only for a quaternion of length 1.
    const Vec3 t = cross(axis, v) * 2;
    return v + t * w + cross(axis, t);
}

Rotation operator*(const Rotation& a, const Rotation& b) {
    const Vec3 u{a.x, a.y, a.z}, v{b.x, b.y, b.z};
    const Vec3 r = v * a.w + u * b.w + cross(u, v);
    return Rotation(r.x, r.y, r.z, a.w * b.w - dot(u, v));
}

Affine Affine::inverse() const {
    const float area = right.x * up.y - right.y * up.x;
    const float k = area == 0 ? 0 : 1 / area;
    Affine result{{up.y * k, -right.y * k}, {-up.x * k, right.x * k}, {}};
    // Undoes the move in the new axes: scale 2 with origin (4, 0) gives axes of 0.5 and origin
    // (-2, 0).
    result.origin = -result.direction(origin);
    return result;
}

Matrix Matrix::of(Vec3 position, const Rotation& r, Vec3 scale) {
    return {r.turn({1, 0, 0}) * scale.x, r.turn({0, 1, 0}) * scale.y, r.turn({0, 0, 1}) * scale.z, position};
}

Matrix Matrix::inverse() const {
    const Vec3 a = cross(up, forward), b = cross(forward, right), c = cross(right, up);
    const float volume = dot(right, a);
    const float k = volume == 0 ? 0 : 1 / volume;
    Matrix result{Vec3(a.x, b.x, c.x) * k, Vec3(a.y, b.y, c.y) * k, Vec3(a.z, b.z, c.z) * k, {}};
    result.origin = -result.direction(origin);
    return result;
}
