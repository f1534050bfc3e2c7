/*
 * Gives vectors, rectangles and colours their TypeOf. The first two are records whose float fields
 * lie at fixed byte offsets, while a colour travels as text through parse and print. Each
 * RecordInfo is built once, at the first call of info().
 */
#pragma once
#include "engine/base/vector.h"
#include "engine/draw/color.h"
#include "engine/records/record_info.h"

// Vectors as {x, y, z} in JSON and "x, y, z" in templates; colours as "#RRGGBBAA" or a name.

template <class V>
struct VectorType {
    static const RecordInfo& info() {
        static constexpr Field fields[] = {{"x", 1, 0, typeOf<float>},
                                           {"y", 1, 4, typeOf<float>},
                                           {"z", 1, 8, typeOf<float>},
                                           {"w", 1, 12, typeOf<float>}};
        // The size decides how many of the four fields count: a V of 8 bytes has 8 / 4 = 2, x and
        // y. V must therefore consist of floats alone, in this order.
        static const RecordInfo info("vector", nullptr, 0, fields, sizeof(V) / sizeof(float), {});
        return info;
    }
    static constexpr Type value{.kind = Kind::Record, .record = &info};
};
template <>
struct TypeOf<Vec2> : VectorType<Vec2> {};
template <>
struct TypeOf<Vec3> : VectorType<Vec3> {};
template <>
struct TypeOf<Vec4> : VectorType<Vec4> {};

template <>
struct TypeOf<Rect> {
    static const RecordInfo& info() {
        // Each entry is key, key length and byte offset, so Rect has to hold its floats in this
        // order.
        static constexpr Field fields[] = {{"x", 1, 0, typeOf<float>},
                                           {"y", 1, 4, typeOf<float>},
                                           {"width", 5, 8, typeOf<float>},
                                           {"height", 6, 12, typeOf<float>}};
        static const RecordInfo info("rectangle", nullptr, 0, fields, 4, {});
        return info;
    }
    static constexpr Type value{.kind = Kind::Record, .record = &info};
};

template <>
struct TypeOf<Color> {
    static constexpr Type value{
        .kind = Kind::Parsed,
        .assign = &assignValue<Color>,
        .parse =
            [](void* to, std::string_view text) {
                const auto color = Color::parse(text);
                // A text that does not parse leaves the old colour in place and returns false.
                if (color) *static_cast<Color*>(to) = *color;
                return color.has_value();
            },
        .print = [](const void* from) { return static_cast<const Color*>(from)->toText(); },
    };
};
