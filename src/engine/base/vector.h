/*
 * Plain float vectors with arithmetic by component, and a rectangle made of a low corner and a
 * size. The compound operators are written through the simple ones, so both give the same result.
 * Rect stores no high corner but adds it up on demand. Comparisons with == are exact, without
 * tolerance.
 */
#pragma once
#include <cmath>

struct Vec2 {
    float x = 0, y = 0;

    friend bool operator==(const Vec2&, const Vec2&) = default;
    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    friend constexpr Vec2 operator/(Vec2 a, float k) { return {a.x / k, a.y / k}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    // hypot avoids the overflow that squaring large components could cause.
    float length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vec2 can be passed where a Vec3 is expected and lands at z 0.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    friend bool operator==(const Vec3&, const Vec3&) = default;
    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend constexpr Vec3 operator/(Vec3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    // Each axis by its own factor.
    constexpr Vec3 scaled(Vec3 k) const { return {x * k.x, y * k.y, z * k.z}; }
    constexpr Vec2 xy() const { return {x, y}; }
    float length() const { return std::hypot(x, y, z); }
};

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;

    friend bool operator==(const Vec4&, const Vec4&) = default;
    friend constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
    friend constexpr Vec4 operator*(Vec4 a, float k) { return {a.x * k, a.y * k, a.z * k, a.w * k}; }
};

// x and y are the corner with the smallest coordinates, whichever way y points.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    // Center (10, 10) and size (4, 2) give the corner (8, 9).
    static constexpr Rect around(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    // Does not sort the corners: high below low gives a negative size, which empty() reports as
    // empty.
    static constexpr Rect between(Vec2 low, Vec2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

    constexpr float right() const { return x + width; }
    constexpr float top() const { return y + height; }
    constexpr Vec2 low() const { return {x, y}; }
    constexpr Vec2 high() const { return {x + width, y + height}; }
    constexpr Vec2 center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vec2 size() const { return {width, height}; }
    // The negation makes sizes that are not a number count as empty too.
    constexpr bool empty() const { return !(width > 0 && height > 0); }
    // The low edges belong to it, the high ones do not, so a point on the border between two
    // neighbours lies in just one of them.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < top(); }
    // Here all edges count, so a rectangle contains itself.
    constexpr bool contains(const Rect& r) const {
        return r.x >= x && r.y >= y && r.right() <= right() && r.top() <= top();
    }
    // Touching edges do not count.
    constexpr bool overlaps(const Rect& r) const {
        return r.x < right() && x < r.right() && r.y < top() && y < r.top();
    }
    Rect common(const Rect& r) const {
        const Vec2 l{std::fmax(x, r.x), std::fmax(y, r.y)};
        const Vec2 h{std::fmin(right(), r.right()), std::fmin(top(), r.top())};
        // Without overlap the size is held at 0 but the corner stays: 0 to 10 and 15 to 20 give x
        // 15 and width 0.
        return {l.x, l.y, std::fmax(0.f, h.x - l.x), std::fmax(0.f, h.y - l.y)};
    }
    Rect joined(const Rect& r) const {
        // An empty rectangle still counts by its corner, so joining with Rect() stretches the
        // result to (0, 0).
        return between({std::fmin(x, r.x), std::fmin(y, r.y)},
                       {std::fmax(right(), r.right()), std::fmax(top(), r.top())});
    }

    friend bool operator==(const Rect&, const Rect&) = default;
};
