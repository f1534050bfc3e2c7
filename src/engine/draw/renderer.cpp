/*
 * Draws a canvas into a framebuffer with OpenGL ES. The public draw() works out the scale, has the
 * Batcher turn the canvas's commands into batches and clears the target; the private one sets
 * blending, textures and program for a batch and sends its quads. Vertices are streamed into one
 * buffer, while the indices are made once and shared by all calls. The context that was current in
 * the constructor must still be so for drawing and destruction.
 */
#include "engine/draw/renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstddef>

#include "engine/draw/material.h"
#include "engine/draw/program.h"
#include "engine/draw/shader.h"
#include "engine/draw/texture.h"

namespace {
// That is 16384 quads; the last corner has index 16383 * 4 + 3 = 65535, the largest a uint16_t
// holds.
constexpr size_t kQuadsPerCall = 65536 / 4;  // as far as 16-bit indices reach

std::vector<uint16_t> quadIndices() {
    std::vector<uint16_t> indices;
    indices.reserve(kQuadsPerCall * 6);
    // Two triangles share the diagonal from corner 0 to corner 2: quad 1 gives 4, 5, 6 and 4, 6,
    // 7.
    for (size_t quad = 0; quad < kQuadsPerCall; quad++)
        for (const size_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(quad * 4 + corner));
    return indices;
}

// glVertexAttribPointer remembers the array buffer bound at this moment, so buffers_[0] must be
// bound before the call. Later glBufferData calls replace its contents but not the buffer, and the
// description stays valid.
void describeVertex() {
    const auto attribute = [](unsigned place, int parts, unsigned type, bool normalized, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, parts, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, x));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, u));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
}
}  // namespace

Renderer::Renderer() {
    glGenBuffers(2, buffers_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    const std::vector<uint16_t> indices = quadIndices();
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    describeVertex();

    glGenTextures(1, &white_);
    glBindTexture(GL_TEXTURE_2D, white_);
    const uint32_t pixel = 0xffffffff;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    // The default filter expects smaller versions of the texture; without them it would count as
    // incomplete and be read as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

Renderer::~Renderer() {
    glDeleteBuffers(2, buffers_);
    glDeleteTextures(1, &white_);
}

void Renderer::draw(const Canvas& canvas, int width, int height, unsigned framebuffer, Rows rows) {
    const float flip = rows == Rows::FromBottom ? 1 : -1;
    // For a width of 800, x = 0 lands at -1 and x = 800 at 800 * 2 / 800 - 1 = 1. The flip turns y
    // over for textures, whose first row is the top one.
    const float scale[] = {2 / float(width), flip * 2 / float(height), -1, -flip};
    std::copy_n(scale, 4, scale_);

    const std::vector<Batch>& batches = batcher_.batches(canvas.commands(), {float(width), float(height)});
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    const Color c = canvas.background();
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    drawCalls_ = 0;
    for (const Batch& batch : batches) draw(batch);
}

void Renderer::draw(const Batch& batch) {
    const DrawRun& key = *batch.key;
    const Shader& shader = key.material ? key.material->shader() : Shader::plain();
    // Colours arrive multiplied by alpha, hence GL_ONE for the source. Additive quads brighten the
    // colour but leave the target's alpha as it was.
    if (shader.additive)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    if (!shader.mask.empty()) {
        glActiveTexture(GL_TEXTURE1);
        // onGpu() binds to the active unit, so unit 1 is chosen before it and unit 0 restored for
        // the picture.
        key.material->mask() ? void(key.material->mask()->onGpu()) : glBindTexture(GL_TEXTURE_2D, white_);
        glActiveTexture(GL_TEXTURE0);
    }
    if (key.texture) {
        key.texture->onGpu();
        programFor(shader).use(scale_, key.material.get(), 1 / float(key.texture->width()),
                               1 / float(key.texture->height()));
    } else {
        glBindTexture(GL_TEXTURE_2D, white_);
        programFor(shader).use(scale_, key.material.get(), 1, 1);
    }
    // The indices start at 0 again for each part, so a batch of 20000 quads takes two calls: 16384
    // and 3616.
    for (size_t done = 0; done < batch.corners.size(); done += kQuadsPerCall * 4) {
        const size_t count = std::min(kQuadsPerCall * 4, batch.corners.size() - done);
        glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(count * sizeof(Vertex)), &batch.corners[done], GL_STREAM_DRAW);
        glDrawElements(GL_TRIANGLES, int(count / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
        drawCalls_++;
    }
}

const Program& Renderer::programFor(const Shader& shader) {
    // The key is the shader's address, so a Shader has to stay where it is as long as this
    // renderer lives.
    std::unique_ptr<Program>& program = programs_[&shader];
    if (!program) program = std::make_unique<Program>(shader);
    return *program;
}
