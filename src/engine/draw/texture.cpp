#include "engine/draw/texture.h"

#include <GLES2/gl2.h>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/gpu.h"

namespace {
// Multiplied before it is smoothed, so that transparent pixels lend no colour to an edge.
std::vector<uint8_t> multipliedByAlpha(const Pixels& pixels) {
    std::vector<uint8_t> result = pixels.rgba;
    for (size_t i = 0; i < result.size(); i += 4) {
        const int a = result[i + 3];
        if (a == 255) continue;
        for (size_t k = i; k < i + 3; k++) result[k] = uint8_t((result[k] * a + 127) / 255);
    }
    return result;
}
}  // namespace

int Gpu::context = 0;

unsigned long Gpu::nextRevision() {
    static unsigned long last = 0;
    return ++last;
}

Texture::Texture(int width, int height) : width_(width), height_(height) {}

Texture::Texture(Pixels pixels) : width_(pixels.width), height_(pixels.height), pixels_(std::move(pixels)) {}

Shared<Texture> Texture::load(std::string file, std::string_view name) {
    auto texture = New<Texture>(0, 0);
    texture->name = name;
    return texture->fill(std::move(file)) ? texture : nullptr;
}

Texture::~Texture() {
    if (id_ && context_ == Gpu::context) glDeleteTextures(1, &id_);
}

bool Texture::fill(std::string file) {
    try {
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
    return file_.empty() ? Pixels(width_, height_) : Pixels::decode(file_);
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
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    }
    if (isNew || stale_) upload(isNew);
    stale_ = false;
    return id_;
}

void Texture::upload(bool) {
    const std::vector<uint8_t> content = multipliedByAlpha(pixels());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, content.data());
    if (!file_.empty()) pixels_ = {};
}
