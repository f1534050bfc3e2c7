#include "engine/draw/target_texture.h"

#include <GLES2/gl2.h>

#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"

TargetTexture::~TargetTexture() {
    if (framebuffer_ && framebufferContext_ == Gpu::context) glDeleteFramebuffers(1, &framebuffer_);
}

void TargetTexture::draw() {
    if (!Gpu::context || !canvas.takeChange()) return;
    const unsigned texture = onGpu();
    if (framebufferContext_ != Gpu::context) {
        glGenFramebuffers(1, &framebuffer_);
        framebufferContext_ = Gpu::context;
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    }
    Screen::renderer().draw(canvas, width(), height(), framebuffer_, Renderer::Rows::FromTop);
    changed();
}

void TargetTexture::upload(bool isNew) {
    if (!isNew) return;
    const std::vector<uint8_t> empty(size_t(width()) * size_t(height()) * 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width(), height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, empty.data());
}

Pixels TargetTexture::pixels() const {
    Pixels pixels(width(), height());
    if (!framebuffer_ || framebufferContext_ != Gpu::context) return pixels;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glReadPixels(0, 0, width(), height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    pixels.divideByAlpha();
    return pixels;
}
