#include "engine/draw/pixels.h"

#include <SDL_image.h>
#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/error.h"

namespace {
struct FreeSurface {
    void operator()(SDL_Surface* s) const { SDL_FreeSurface(s); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

struct CloseFile {
    void operator()(SDL_RWops* f) const { SDL_RWclose(f); }
};
using File = std::unique_ptr<SDL_RWops, CloseFile>;

uint32_t numberAt(std::string_view bytes, size_t at) {
    uint32_t number = 0;
    for (const char c : bytes.substr(at, 4)) number = number << 8 | uint8_t(c);
    return number;
}

size_t appendToString(SDL_RWops* f, const void* data, size_t size, size_t count) {
    static_cast<std::string*>(f->hidden.unknown.data1)->append(static_cast<const char*>(data), size * count);
    return count;
}
}  // namespace

Pixels Pixels::decode(std::string_view bytes) {
    const File file(SDL_RWFromConstMem(bytes.data(), int(bytes.size())));
    Surface read;
    if (file && IMG_isPNG(file.get()))
        read.reset(IMG_LoadPNG_RW(file.get()));
    else if (file && IMG_isJPG(file.get()))
        read.reset(IMG_LoadJPG_RW(file.get()));
    else
        throw FormatError("expected a PNG or JPEG picture");
    const bool isReady = !read || read->format->format == SDL_PIXELFORMAT_RGBA32;
    const Surface rgba(isReady ? read.release() : SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) throw FormatError(std::string("broken picture: ") + SDL_GetError());

    Pixels pixels(rgba->w, rgba->h);
    for (int y = 0; y < rgba->h; y++)
        std::memcpy(pixels.at(0, y), static_cast<char*>(rgba->pixels) + y * rgba->pitch, size_t(rgba->w) * 4);
    return pixels;
}

// Every chunk has its length, a name of four letters, its data and a checksum of name and data.
bool Pixels::measure(std::string_view file, int& width, int& height) {
    constexpr size_t kSignature = 8, kAround = 12;
    if (!file.starts_with("\x89PNG\r\n\x1a\n") || file.substr(12, 4) != "IHDR") return false;
    for (size_t at = kSignature; at + kAround <= file.size();) {
        const size_t length = numberAt(file, at);
        if (length > file.size() - at - kAround) return false;
        const std::string_view content = file.substr(at + 4, length + 4);
        const auto sum = crc32(0, reinterpret_cast<const Bytef*>(content.data()), uInt(content.size()));
        if (sum != numberAt(file, at + 8 + length)) return false;
        at += length + kAround;
        if (!content.starts_with("IEND")) continue;
        width = int(numberAt(file, 16)), height = int(numberAt(file, 20));
        return width > 0 && height > 0;
    }
    return false;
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
    if (IMG_SavePNG_RW(surface.get(), file.get(), 0) != 0) throw GameError(SDL_GetError());
    return png;
}

void Pixels::flip() {
    const size_t row = size_t(width) * 4;
    for (int y = 0; y < height / 2; y++) std::swap_ranges(at(0, y), at(0, y) + row, at(0, height - 1 - y));
}

void Pixels::divideByAlpha() {
    for (size_t i = 0; i < rgba.size(); i += 4) {
        const int a = rgba[i + 3];
        if (a == 0 || a == 255) continue;
        for (size_t k = i; k < i + 3; k++) rgba[k] = uint8_t(std::min(255, (rgba[k] * 255 + a / 2) / a));
    }
}
