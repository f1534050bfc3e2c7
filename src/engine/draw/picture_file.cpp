#include "engine/draw/picture_file.h"

#include <zlib.h>

#include <cstdint>
#include <string>

#include "engine/base/error.h"

namespace {

constexpr uint32_t kLongestSide = 8192, kMostPixels = 4096 * 4096;

uint32_t numberAt(std::string_view bytes, size_t at, size_t length) {
    uint32_t number = 0;
    for (size_t i = at; i < at + length; i++) number = number << 8 | (i < bytes.size() ? uint8_t(bytes[i]) : 0);
    return number;
}

// --- PNG: a signature, then chunks: length, a name of four letters, data and a checksum of name and data.

bool isPng(std::string_view bytes) {
    return bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24 && bytes.substr(12, 4) == "IHDR";
}

bool isWholePng(std::string_view bytes) {
    constexpr size_t kSignature = 8, kAround = 12;
    for (size_t at = kSignature; at + kAround <= bytes.size();) {
        const size_t length = numberAt(bytes, at, 4);
        if (length > bytes.size() - at - kAround) return false;
        const std::string_view content = bytes.substr(at + 4, length + 4);
        const auto sum = crc32(0, reinterpret_cast<const Bytef*>(content.data()), uInt(content.size()));
        if (sum != numberAt(bytes, at + 8 + length, 4)) return false;
        if (content.starts_with("IEND")) return true;
        at += length + kAround;
    }
    return false;
}

// --- JPEG: segments that begin with 0xff and their kind; most tell their length.

struct JpegFrame {
    uint8_t kind = 0;  // 0: there is none
    size_t at = 0;     // of its content: precision, height, width
};

// Skips what stands between segments, as decoders do: whoever reads less strictly sees another size.
JpegFrame frameOf(std::string_view bytes) {
    for (size_t at = 2;;) {
        at = bytes.find('\xff', at);
        at = bytes.find_first_not_of('\xff', at);
        if (at == bytes.npos) return {};
        const uint8_t kind = uint8_t(bytes[at++]);
        const bool isFrame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (isFrame) return {kind, at + 2};
        const bool isBare = kind <= 0x01 || (kind >= 0xd0 && kind <= 0xd9);
        if (!isBare) at += numberAt(bytes, at, 2);
    }
}

bool isJpeg(std::string_view bytes) { return bytes.starts_with("\xff\xd8\xff"); }

// Without a checksum only its end can tell; of rare kinds only decoding does.
bool isWholeJpeg(std::string_view bytes) {
    const JpegFrame frame = frameOf(bytes);
    const bool isUsual = frame.kind >= 0xc0 && frame.kind <= 0xc2 && numberAt(bytes, frame.at, 1) == 8;
    return isUsual && bytes.substr(frame.at).find("\xff\xda") != bytes.npos && bytes.ends_with("\xff\xd9");
}

}  // namespace

PictureFile PictureFile::measure(std::string_view bytes) {
    uint32_t width = 0, height = 0;
    if (isPng(bytes)) {
        width = numberAt(bytes, 16, 4), height = numberAt(bytes, 20, 4);
    } else if (isJpeg(bytes)) {
        const JpegFrame frame = frameOf(bytes);
        if (frame.kind) height = numberAt(bytes, frame.at + 1, 2), width = numberAt(bytes, frame.at + 3, 2);
    } else {
        throw FormatError("expected a PNG or JPEG picture");
    }
    if (width == 0 || height == 0) throw FormatError("broken picture: it has no size");
    if (width > kLongestSide || height > kLongestSide || width * height > kMostPixels)
        throw FormatError("the picture is too large: " + std::to_string(width) + " x " + std::to_string(height));
    return {int(width), int(height)};
}

bool PictureFile::isWhole(std::string_view bytes) { return isPng(bytes) ? isWholePng(bytes) : isWholeJpeg(bytes); }
