#pragma once
#include "engine/base/vector.h"

// A turn in space. Euler angles are degrees, applied about z first, then x, then y.
struct Rotation {
    float x = 0, y = 0, z = 0, w = 1;

    constexpr Rotation() = default;
    // Explicit, so that nobody hands over three angles as a part of one.
    explicit constexpr Rotation(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    static Rotation euler(Vec3 degrees);
    static Rotation about(Vec3 axis, float degrees);

    Vec3 euler() const;  // each angle from 0 up to, not including, 360
    Rotation inverse() const { return Rotation(-x, -y, -z, w); }
    Vec3 turn(Vec3 v) const;

    // The right one is applied first; r * more turns about the own axes of r.
    friend Rotation operator*(const Rotation& a, const Rotation& b);
    friend bool operator==(const Rotation&, const Rotation&) = default;
};

// Turning, scaling and moving in the plane: what drawing needs of a Matrix.
struct Affine {
    Vec2 right{1, 0}, up{0, 1}, origin;

    constexpr Vec2 point(Vec2 p) const { return right * p.x + up * p.y + origin; }
    constexpr Vec2 direction(Vec2 v) const { return right * v.x + up * v.y; }
    Affine inverse() const;

    // The right one is applied first.
    friend constexpr Affine operator*(const Affine& a, const Affine& b) {
        return {a.direction(b.right), a.direction(b.up), a.point(b.origin)};
    }
    friend bool operator==(const Affine&, const Affine&) = default;
};

// Turning, scaling and moving in space: where the axes and the origin of something lie.
struct Matrix {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;

    static Matrix of(Vec3 position, const Rotation& rotation, Vec3 scale);

    constexpr Vec3 point(Vec3 p) const { return right * p.x + up * p.y + forward * p.z + origin; }
    constexpr Vec3 direction(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
    // An axis that is scaled to nothing cannot be undone; it then gives 0.
    Matrix inverse() const;
    constexpr Affine flat() const { return {right.xy(), up.xy(), origin.xy()}; }

    friend constexpr Matrix operator*(const Matrix& a, const Matrix& b) {
        return {a.direction(b.right), a.direction(b.up), a.direction(b.forward), a.point(b.origin)};
    }
    friend bool operator==(const Matrix&, const Matrix&) = default;
};
