#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Four parts from 0 to 1; the colour is not multiplied by alpha.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // "#RRGGBB", "#RRGGBBAA" or a name such as "red".
    static std::optional<Color> parse(std::string_view text);
    std::string toText() const;  // "#RRGGBBAA"
    // "RRGGBB" or "RRGGBBAA", as colour marks inside texts have it.
    static std::optional<Color> parseHex(std::string_view digits);
    static constexpr Color bytes(int r, int g, int b, int a = 255) {
        return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    }

    constexpr Color alpha(float newAlpha) const { return {r, g, b, newAlpha}; }
    constexpr Color faded(float k) const { return {r, g, b, a * k}; }
    static constexpr Color between(Color from, Color to, float t) {
        return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
                from.a + (to.a - from.a) * t};
    }
    // Red in the lowest byte; parts outside 0 to 1 are clamped.
    uint32_t packed() const;

    friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    // Colours that went through a tween or a text still equal the ones they were meant to be.
    friend constexpr bool operator==(const Color& x, const Color& y) {
        const float r = x.r - y.r, g = x.g - y.g, b = x.b - y.b, a = x.a - y.a;
        return r * r + g * g + b * b + a * a < 1e-10f;
    }
};

inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kBlack{0, 0, 0, 1};
inline constexpr Color kTransparent{0, 0, 0, 0};
