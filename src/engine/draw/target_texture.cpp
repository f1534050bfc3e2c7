/*
 * Draws a canvas into a texture, through a multisampled buffer where the driver offers one. draw()
 * makes the framebuffers when the context is new, lets the screen's Renderer paint, resolves the
 * samples into the texture and marks it changed. The framebuffers belong to the context noted in
 * framebufferContext_ and are not touched under another.
 */
#include "engine/draw/target_texture.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"

TargetTexture::~TargetTexture() {
    // In another context the same numbers could belong to other framebuffers.
    if (!framebuffer_ || framebufferContext_ != Gpu::context) return;
    glDeleteFramebuffers(1, &framebuffer_);
    // Both names may be 0 here, which GL ignores.
    glDeleteFramebuffers(1, &sampled_);
    glDeleteRenderbuffers(1, &samplePixels_);
}

void TargetTexture::makeFramebuffers() {
    // onGpu() gives the texture its storage through upload(), so that there is something to
    // attach.
    const unsigned texture = onGpu();
    framebufferContext_ = Gpu::context;
    glGenFramebuffers(1, &framebuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);

    sampled_ = samplePixels_ = 0;
    GLint most = 0;  // drivers that know no samples leave it so
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    // With fewer than two samples there is nothing to smooth, and drawing goes straight into the
    // texture.
    if (std::min(samples_, most) < 2) return;
    glGenFramebuffers(1, &sampled_);
    glBindFramebuffer(GL_FRAMEBUFFER, sampled_);
    glGenRenderbuffers(1, &samplePixels_);
    glBindRenderbuffer(GL_RENDERBUFFER, samplePixels_);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples_, most), GL_RGBA8, width(), height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, samplePixels_);
}

void TargetTexture::draw() {
    const bool isEmpty = framebufferContext_ != Gpu::context;  // whatever its canvas has shown elsewhere
    // takeChange() is asked before isEmpty, so the change is also used up when a new context
    // forces the drawing.
    if (!Gpu::context || (!canvas.takeChange() && !isEmpty)) return;
    onGpu();
    if (framebufferContext_ != Gpu::context) makeFramebuffers();
    Screen::renderer().draw(canvas, width(), height(), sampled_ ? sampled_ : framebuffer_, Renderer::Rows::FromTop);
    if (sampled_) {
        // Only the target of the copy is rebound; the renderer left sampled_ bound for reading as
        // well.
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer_);
        glBlitFramebuffer(0, 0, width(), height(), 0, 0, width(), height(), GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    // Gives the texture a new revision. The upload this leads to does nothing for an existing
    // texture, so the drawn picture survives.
    changed();
}

void TargetTexture::upload(bool isNew) {
    if (!isNew) return;
    // Zeros make the new texture transparent until something is drawn into it.
    const std::vector<uint8_t> empty(size_t(width()) * size_t(height()) * 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width(), height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, empty.data());
}

Pixels TargetTexture::pixels() const {
    Pixels pixels(width(), height());
    if (!framebuffer_ || framebufferContext_ != Gpu::context) return pixels;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glReadPixels(0, 0, width(), height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    // The renderer drew colours multiplied by alpha, whereas Pixels holds them plain. No flip is
    // needed, since the rows were drawn from the top.
    pixels.divideByAlpha();
    return pixels;
}
