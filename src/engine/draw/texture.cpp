#include "engine/draw/texture.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstring>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/gpu.h"

namespace {
// Multiplied before it is smoothed, so that transparent pixels lend no colour to an edge.
void multiplyByAlpha(Pixels& pixels) {
    for (size_t i = 0; i < pixels.rgba.size(); i += 4) {
        const int a = pixels.rgba[i + 3];
        if (a == 255) continue;
        for (size_t k = i; k < i + 3; k++) pixels.rgba[k] = uint8_t((pixels.rgba[k] * a + 127) / 255);
    }
}

// Each pixel the average of four.
Pixels halved(const Pixels& from) {
    Pixels half(std::max(1, from.width / 2), std::max(1, from.height / 2));
    const size_t right = from.width > 1 ? 4 : 0, below = from.height > 1 ? size_t(from.width) * 4 : 0;
    for (int y = 0; y < half.height; y++) {
        const uint8_t* p = from.at(0, std::min(y * 2, from.height - 1));
        uint8_t* to = half.at(0, y);
        for (int x = 0; x < half.width; x++, p += 2 * right)
            for (size_t k = 0; k < 4; k++, to++)
                *to = uint8_t((p[k] + p[k + right] + p[k + below] + p[k + right + below] + 2) / 4);
    }
    return half;
}

// Smaller versions of the bound texture, or thin lines would flicker where it is drawn much smaller than it is.
void uploadSmallerOnes(Pixels pixels) {
    for (int level = 1; pixels.width > 1 || pixels.height > 1; level++) {
        pixels = halved(pixels);
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     pixels.rgba.data());
    }
}

bool canShrinkAnySize() {
    static int context = 0;
    static bool can = false;
    if (context == Gpu::context) return can;
    context = Gpu::context;
    const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    return can = extensions && std::strstr(extensions, "GL_OES_texture_npot");
}
}  // namespace

int Gpu::context = 0;

unsigned long Gpu::nextRevision() {
    static unsigned long last = 0;
    return ++last;
}

static int living = 0;
int Texture::count() { return living; }

Texture::Texture(int width, int height) : width_(width), height_(height) { living++; }

Texture::Texture(Pixels pixels) : Texture(pixels.width, pixels.height) { pixels_ = std::move(pixels); }

Shared<Texture> Texture::load(std::string file, std::string_view name) {
    auto texture = New<Texture>(0, 0);
    texture->name = name;
    return texture->fill(std::move(file)) ? texture : nullptr;
}

Texture::~Texture() {
    living--;
    if (id_ && context_ == Gpu::context) glDeleteTextures(1, &id_);
}

bool Texture::fill(std::string file) {
    try {
        int width = 0, height = 0;
        if (Pixels::measure(file, width, height))
            resize(width, height), pixels_ = {}, changed();
        else
            pixels(Pixels::decode(file));
        file_ = std::move(file);
        return true;
    } catch (const FormatError& e) {
        logError("picture \"" + name + "\": " + e.what());
        return false;
    }
}

void Texture::pixels(Pixels pixels) {
    resize(pixels.width, pixels.height);
    pixels_ = std::move(pixels);
    file_.clear();
    changed();
}

Pixels Texture::pixels() const {
    if (!pixels_.rgba.empty()) return pixels_;
    try {
        if (!file_.empty()) return Pixels::decode(file_);
    } catch (const FormatError& e) {
        logError("picture \"" + name + "\": " + e.what());
    }
    return {width_, height_};
}

void Texture::changed() {
    stale_ = true;
    revision_ = Gpu::nextRevision();
}

unsigned Texture::onGpu() {
    const bool isNew = context_ != Gpu::context || !id_;
    if (isNew) {
        glGenTextures(1, &id_);
        context_ = Gpu::context;
    }
    glBindTexture(GL_TEXTURE_2D, id_);
    if (isNew) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    }
    if (isNew || stale_) upload(isNew);
    stale_ = false;
    return id_;
}

void Texture::upload(bool) {
    Pixels content = pixels();
    multiplyByAlpha(content);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, content.rgba.data());
    if (glGetError() != GL_NO_ERROR)
        logError("picture \"" + name + "\" is too large to be drawn: " + std::to_string(width_) + " x " +
                 std::to_string(height_));
    // Pictures made by the program may change every frame; smaller versions would cost too much.
    const bool shrinks = !file_.empty() && canShrinkAnySize();
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrinks ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    if (shrinks) uploadSmallerOnes(std::move(content));
    if (!file_.empty()) pixels_ = {};
}
