/*
 * Turns a Shader into a linked OpenGL ES program and fills its uniforms before drawing. One fixed
 * vertex program is joined with a fragment program put together as text from the shader's colours,
 * mask and body. The constructor looks up the uniform locations once; use() then makes the program
 * current and sends the values, pairing locations and material colours by index.
 */
#include "engine/draw/program.h"

#include <GLES2/gl2.h>

#include <string>

#include "engine/base/log.h"
#include "engine/draw/material.h"
#include "engine/draw/shader.h"

namespace {
// The tint is multiplied by its alpha here, as the blending expects. For place, abs undoes the
// negative y factor used for textures: on a picture 800 wide scale.x is 0.0025, so position 400
// gives 400 * 0.0025 * 0.5 = 0.5.
constexpr char kVertexProgram[] = R"(
attribute vec2 position;
attribute vec2 corner;
attribute vec4 tint;
uniform vec4 scale;
varying vec2 uv;
varying vec4 color;
varying vec2 place;
void main() {
    gl_Position = vec4(position * scale.xy + scale.zw, 0.0, 1.0);
    place = vec2(0.0, 1.0) + position * abs(scale.xy) * vec2(0.5, -0.5);
    uv = corner;
    color = vec4(tint.rgb * tint.a, tint.a);
})";

std::string fragmentProgram(const Shader& shader) {
    // Medium precision cannot tell the pixels of a large texture apart.
    std::string text = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
uniform vec2 pixel;
const float kSharper = -0.7;  // pictures drawn a little smaller than they are keep their full size
varying vec2 uv;
varying vec4 color;
varying vec2 place;
)";
    for (const Shader::Property& p : shader.colors) text.append("uniform vec4 ").append(p.name).append(";\n");
    if (!shader.mask.empty()) text.append("uniform sampler2D ").append(shader.mask).append(";\n");
    return text.append("void main() {\n").append(shader.body).append("\n}");
}

void attach(unsigned program, unsigned kind, const char* text, std::string_view name) {
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char message[512] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        logError("shader \"" + std::string(name) + "\": " + message);
    }
    glAttachShader(program, shader);
    // An attached shader is merely marked by this; it goes when the program is deleted.
    glDeleteShader(shader);
}
}  // namespace

Program::Program(const Shader& shader) : id_(glCreateProgram()) {
    attach(id_, GL_VERTEX_SHADER, kVertexProgram, shader.name);
    attach(id_, GL_FRAGMENT_SHADER, fragmentProgram(shader).c_str(), shader.name);
    // Locations take effect at linking, so they must be bound before it. Renderer describes its
    // vertices with the same three numbers.
    glBindAttribLocation(id_, 0, "position");
    glBindAttribLocation(id_, 1, "corner");
    glBindAttribLocation(id_, 2, "tint");
    glLinkProgram(id_);
    scale_ = glGetUniformLocation(id_, "scale");
    pixel_ = glGetUniformLocation(id_, "pixel");
    for (const Shader::Property& p : shader.colors)
        colors_.push_back(glGetUniformLocation(id_, std::string(p.name).c_str()));
    if (shader.mask.empty()) return;
    // glUniform1i writes to the current program. The mask reads texture unit 1, while picture
    // stays on unit 0, the default.
    glUseProgram(id_);
    glUniform1i(glGetUniformLocation(id_, std::string(shader.mask).c_str()), 1);
}

Program::~Program() { glDeleteProgram(id_); }

void Program::use(const float scale[4], const Material* material, float pixelWidth, float pixelHeight) const {
    glUseProgram(id_);
    glUniform4fv(scale_, 1, scale);
    glUniform2f(pixel_, pixelWidth, pixelHeight);
    // material may be null only for a shader without colours, for which this loop does not run.
    for (size_t i = 0; i < colors_.size(); i++) {
        const Color c = material->colors()[i];
        glUniform4f(colors_[i], c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    }
}
