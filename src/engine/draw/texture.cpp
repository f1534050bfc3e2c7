/*
 * Keeps a picture as a file or as pixels and brings it to the GPU when it is first needed there.
 * changed() marks the GPU copy stale, and onGpu() makes, binds and uploads it as required.
 * prepare() may start the work for a file early, deliver() uploads finished pictures in small
 * portions, and levels() decodes on the spot if nothing was prepared. GPU names count only while
 * context_ equals Gpu::context.
 */
#include "engine/draw/texture.h"

#include <GLES2/gl2.h>

#include <chrono>
#include <cstring>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/picture_worker.h"
#include "engine/draw/screen.h"

namespace {
// Plain OpenGL ES 2 allows smaller versions only for sizes that are powers of two, unless this
// extension is there. The answer is kept until the context changes.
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
    // Takes this texture off the list of those being prepared, or deliver() would follow a
    // dangling pointer.
    takePrepared();
    if (id_ && context_ == Gpu::context) glDeleteTextures(1, &id_);
}

bool Texture::fill(std::string file) {
    try {
        // A file that cannot be measured throws here, before anything is altered, so the former
        // picture stays.
        const auto [width, height] = PictureFile::measure(file);
        // A whole file is decoded later, when it is needed; otherwise it is decoded at once, so an
        // error surfaces here and fill() returns false.
        if (PictureFile::isWhole(file))
            resize(width, height), pixels_ = {}, takePrepared(), changed();
        else
            pixels(Pixels::decode(file));
        // Must come after pixels(), which clears file_.
        file_ = std::make_shared<const std::string>(std::move(file));
        return true;
    } catch (const FormatError& e) {
        logError("picture \"" + name + "\": " + e.what());
        return false;
    }
}

void Texture::pixels(Pixels pixels) {
    resize(pixels.width, pixels.height);
    pixels_ = std::move(pixels);
    file_ = nullptr;
    takePrepared();
    changed();
}

Pixels Texture::pixels() const {
    // Pixels held in memory come first, then the file. If neither yields a picture, the result is
    // blank but has the right size.
    if (!pixels_.rgba.empty()) return pixels_;
    try {
        if (file_) return Pixels::decode(*file_);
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
    // A name from an earlier context is worthless, so the texture is made again and its content
    // uploaded anew.
    const bool isNew = context_ != Gpu::context || !id_;
    if (isNew) {
        glGenTextures(1, &id_);
        context_ = Gpu::context;
    }
    // Bound even when nothing needs uploading: upload() and the renderer both count on it.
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

// Those with a prepared picture.
static std::vector<Texture*>& preparing() {
    // Left unfreed, so that textures destroyed at the end of the process can still remove
    // themselves.
    static auto& preparing = *new std::vector<Texture*>();
    return preparing;
}

void Texture::prepare() {
    const bool isOnGpu = id_ && context_ == Gpu::context && !stale_;
    // Work is started just for a picture with a file, a context to go to, no current GPU copy and
    // no preparation under way.
    if (!file_ || !Gpu::context || isOnGpu || prepared_) return;
    prepared_ = PreparedPicture::start(file_);
    preparing().push_back(this);
}

std::shared_ptr<PreparedPicture> Texture::takePrepared() {
    // prepared_ is set exactly while the texture is on the list; both are undone together here.
    if (prepared_) std::erase(preparing(), this);
    return std::exchange(prepared_, nullptr);
}

// Outside a visible window a picture counts as ready at once, and onGpu() then does whatever is
// left to do.
bool Texture::isReady() const { return !prepared_ || Screen::kind() != Screen::Kind::Window; }

void Texture::deliver() {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::milliseconds(4);
    // Goes through a copy, because onGpu() leads to takePrepared(), which erases from the list.
    // The time is checked before each upload, so the last one may run past the 4 milliseconds; the
    // rest wait for the next call.
    for (Texture* t : std::vector(preparing()))
        if (Gpu::context && t->prepared_->isReady() && Clock::now() < end) t->onGpu();
}

std::vector<Pixels> Texture::levels() {
    try {
        if (const auto prepared = takePrepared()) return prepared->take();
        return PreparedPicture::levelsOf(Pixels::decode(*file_));
    } catch (const FormatError& e) {
        logError("picture \"" + name + "\": " + e.what());
        // One blank level lets upload() go on, as it expects at least one.
        return {Pixels(width_, height_)};
    }
}

void Texture::upload(bool) {
    const auto hand = [](const Pixels& p, int level) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA, p.width, p.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, p.rgba.data());
    };
    // Pictures made by the program may change every frame; smaller versions would cost too much.
    if (!file_) {
        // Works on a copy, since pixels_ has to keep its colours plain for pixels() to return.
        Pixels content = pixels();
        content.multiplyByAlpha();
        hand(content, 0);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        return;
    }
    // Without the smaller ones thin lines would flicker where a picture is drawn much smaller than it is.
    const std::vector<Pixels> all = levels();
    const bool shrinks = all.size() > 1 && canShrinkAnySize();
    hand(all.front(), 0);
    if (glGetError() != GL_NO_ERROR)
        logError("picture \"" + name + "\" is too large to be drawn: " + std::to_string(width_) + " x " +
                 std::to_string(height_));
    for (size_t level = 1; shrinks && level < all.size(); level++) hand(all[level], int(level));
    // The filter must match the levels handed over: asking for smaller versions that do not exist
    // would leave the texture incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrinks ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    pixels_ = {};
}
