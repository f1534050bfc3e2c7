/*
 * Holds the table of built-in shaders and looks them up by name. An entry has a name, a fragment
 * body and, where needed, colour properties with start values, the additive flag and a mask.
 * Program wraps the body in main() and declares the properties and the mask, so the names in the
 * body must match those listed beside it.
 */
#include "engine/draw/shader.h"

#include <algorithm>

namespace {
// Built at first use and not changed afterwards, so pointers to entries stay valid; Renderer uses
// these addresses as keys.
const std::vector<Shader>& shaders() {
    // Outline and Rim look in eight directions, 0.785398 radians or 45 degrees apart, three
    // texture pixels out, and keep the largest alpha. Grey's weights add up to 1, so opaque white
    // becomes 0.86. In Custom/TextureFade a _Color alpha of 0 leaves the picture as it is, and 1
    // replaces its colour but keeps its shape.
    static const std::vector<Shader> all = {
        {"Default", "gl_FragColor = texture2D(picture, uv, kSharper) * color;"},
        {"Additive", "gl_FragColor = texture2D(picture, uv, kSharper) * color;", {}, true},
        // The shape of a picture in one colour: white flashes, shadows of those one has not met.
        {"Shape", "gl_FragColor = color * texture2D(picture, uv, kSharper).a;"},
        {"Outline",
         R"(vec4 own = texture2D(picture, uv, kSharper) * color;
            float around = 0.0;
            for (int i = 0; i < 8; i++) {
                float angle = float(i) * 0.785398;
                vec2 side = vec2(cos(angle), sin(angle)) * pixel * 3.0;
                around = max(around, texture2D(picture, uv + side).a);
            }
            gl_FragColor = own + _OutlineColor * (around * color.a * (1.0 - own.a));)",
         {{"_OutlineColor", kBlack}}},
        {"SubClip",
         "gl_FragColor = texture2D(picture, uv, kSharper) * color * texture2D(_SubClipTex, place).a;",
         {},
         false,
         "_SubClipTex"},
        {"Grey",
         R"(vec4 own = texture2D(picture, uv, kSharper) * color;
            gl_FragColor = vec4(vec3(dot(own.rgb, vec3(0.3, 0.59, 0.11)) * 0.86), own.a);)"},
        // The shape, a little larger and in one colour, to lie behind what is drawn plain.
        {"Rim",
         R"(float around = texture2D(picture, uv).a;
            for (int i = 0; i < 8; i++) {
                float angle = float(i) * 0.785398;
                around = max(around, texture2D(picture, uv + vec2(cos(angle), sin(angle)) * pixel * 3.0).a);
            }
            gl_FragColor = _OutlineColor * (around * color.a);)",
         {{"_OutlineColor", kBlack}}},
        {"Custom/ScreenFade2", "gl_FragColor = _Color;", {{"_Color", kTransparent}}},
        {"Custom/TextureFade",
         R"(vec4 own = texture2D(picture, uv, kSharper) * color;
            gl_FragColor = vec4(own.rgb * (1.0 - _Color.a) + _Color.rgb * own.a, own.a);)",
         {{"_Color", kTransparent}}},
    };
    return all;
}
}  // namespace

// Relies on "Default" being the first entry of the table.
const Shader& Shader::plain() { return shaders().front(); }

// The name must match exactly, capitals included; an unknown one gives null.
const Shader* Shader::find(std::string_view name) {
    const auto found = std::ranges::find(shaders(), name, &Shader::name);
    return found == shaders().end() ? nullptr : &*found;
}
