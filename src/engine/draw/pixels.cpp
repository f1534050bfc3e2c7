/*
 * Turns PNG and JPEG files into rows of RGBA bytes and back into PNG, and reworks such pixels for
 * drawing. Broken input raises FormatError, a failure to write GameError. SDL surfaces and files
 * are held only within a call, by owners that release them on each way out of it.
 */
#include "engine/draw/pixels.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/error.h"
#include "engine/draw/picture_file.h"

namespace {
struct FreeSurface {
    void operator()(SDL_Surface* s) const { SDL_FreeSurface(s); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

struct CloseFile {
    void operator()(SDL_RWops* f) const { SDL_RWclose(f); }
};
using File = std::unique_ptr<SDL_RWops, CloseFile>;

// SDL calls this to write; data1 holds the string that collects the file. Returning the full count
// reports success.
size_t appendToString(SDL_RWops* f, const void* data, size_t size, size_t count) {
    static_cast<std::string*>(f->hidden.unknown.data1)->append(static_cast<const char*>(data), size * count);
    return count;
}
}  // namespace

Pixels Pixels::decode(std::string_view bytes) {
    // Refuses other formats and excessive sizes before the decoder takes memory for them.
    PictureFile::measure(bytes);
    // The decoder goes on for ever where a part claims to be longer than the file.
    if (bytes.starts_with("\x89PNG") && !PictureFile::isWhole(bytes))
        throw FormatError("broken picture: it is damaged");
    const File file(SDL_RWFromConstMem(bytes.data(), int(bytes.size())));
    if (!file) throw FormatError(SDL_GetError());
    Surface read(IMG_isPNG(file.get()) ? IMG_LoadPNG_RW(file.get()) : IMG_LoadJPG_RW(file.get()));
    // A failed read counts as ready too, so that a null surface arrives at the check below instead
    // of being converted.
    const bool isReady = !read || read->format->format == SDL_PIXELFORMAT_RGBA32;
    // release hands the surface over, so it is freed once; after a conversion, read still frees
    // the original.
    const Surface rgba(isReady ? read.release() : SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) throw FormatError(std::string("broken picture: ") + SDL_GetError());

    Pixels pixels(rgba->w, rgba->h);
    // Row by row, since a surface may pad its rows beyond width * 4 bytes.
    for (int y = 0; y < rgba->h; y++)
        std::memcpy(pixels.at(0, y), static_cast<char*>(rgba->pixels) + size_t(y) * size_t(rgba->pitch),
                    size_t(rgba->w) * 4);
    return pixels;
}

std::string Pixels::png() const {
    if (rgba.empty()) throw GameError("a picture without pixels cannot be written");
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(rgba.data()), width, height, 32,
                                                             width * 4, SDL_PIXELFORMAT_RGBA32));
    std::string png;
    const File file(SDL_AllocRW());
    if (!surface || !file) throw GameError(SDL_GetError());
    file->type = SDL_RWOPS_UNKNOWN;
    file->hidden.unknown.data1 = &png;
    file->write = appendToString;
    file->close = [](SDL_RWops* f) { return SDL_FreeRW(f), 0; };
    // The 0 leaves the closing to the owner of the file, or it would be closed twice.
    if (IMG_SavePNG_RW(surface.get(), file.get(), 0) != 0) throw GameError(SDL_GetError());
    return png;
}

void Pixels::flip() {
    const size_t row = size_t(width) * 4;
    // Stops at the middle: of five rows, 0 and 4 and then 1 and 3 change places, and row 2 stays.
    for (int y = 0; y < height / 2; y++) std::swap_ranges(at(0, y), at(0, y) + row, at(0, height - 1 - y));
}

void Pixels::multiplyByAlpha() {
    for (size_t i = 0; i < rgba.size(); i += 4) {
        const int a = rgba[i + 3];
        if (a == 255) continue;
        for (size_t k = i; k < i + 3; k++) rgba[k] = uint8_t((rgba[k] * a + 127) / 255);
    }
}

// Undoes multiplyByAlpha only roughly: 200 at alpha 128 is stored as 100 and returns as 199. Where
// alpha is 0 the colour is lost, and a colour larger than its alpha is capped at 255.
void Pixels::divideByAlpha() {
    for (size_t i = 0; i < rgba.size(); i += 4) {
        const int a = rgba[i + 3];
        if (a == 0 || a == 255) continue;
        for (size_t k = i; k < i + 3; k++) rgba[k] = uint8_t(std::min(255, (rgba[k] * 255 + a / 2) / a));
    }
}

Pixels Pixels::halved() const {
    Pixels half(std::max(1, width / 2), std::max(1, height / 2));
    // With a single column or row the step is 0, so the same pixel is counted twice instead of
    // reading past the end. Otherwise an odd last column or row is left out: a width of 5 gives 2.
    const size_t right = width > 1 ? 4 : 0, below = height > 1 ? size_t(width) * 4 : 0;
    for (int y = 0; y < half.height; y++) {
        const uint8_t* p = at(0, std::min(y * 2, height - 1));
        uint8_t* to = half.at(0, y);
        for (int x = 0; x < half.width; x++, p += 2 * right)
            for (size_t k = 0; k < 4; k++, to++)
                *to = uint8_t((p[k] + p[k + right] + p[k + below] + p[k + right + below] + 2) / 4);
    }
    return half;
}
