/*
 * Feeds made-up and damaged picture files to the decoder, to check that sizes are judged from the
 * header before memory is taken, and that pictures prepared ahead equal those decoded directly.
 * The helpers build just enough of a PNG or JPEG for its size to be read. A refused file must
 * throw from Pixels::decode, and must give no texture and a log line from Texture::load.
 */
#include "engine/draw/picture_file.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/picture_worker.h"
#include "engine/draw/texture.h"

namespace {

// Writes the highest byte first: the count is lowered before each shift, so bigEndian(17, 2) gives
// 00 and 11 in hexadecimal. At most four bytes may be asked for, as a larger shift is undefined.
std::string bigEndian(uint32_t number, int bytes) {
    std::string text;
    while (bytes-- > 0) text += char(number >> bytes * 8);
    return text;
}

// Only the first bytes of a file: whoever believed them would ask for memory before the rest is missed.
std::string pngHeader(uint32_t width, uint32_t height) {
    return "\x89PNG\r\n\x1a\n" + bigEndian(13, 4) + "IHDR" + bigEndian(width, 4) + bigEndian(height, 4) +
           std::string("\x08\x06\0\0\0", 5) + std::string(64, '\0');
}
std::string jpegHeader(uint32_t width, uint32_t height, char kind, std::string_view before = "") {
    // The text in "before" goes between the start of the file and the frame header, and "kind" is
    // the frame's marker. The length of 17 counts itself, the precision, both sizes and the ten
    // bytes at the end; height comes before width.
    return "\xff\xd8" + std::string(before) + "\xff" + kind + bigEndian(17, 2) + "\x08" + bigEndian(height, 2) +
           bigEndian(width, 2) + std::string("\x03\x01\x11\0\x02\x11\x01\x03\x11\x01", 10);
}
// A whole picture but for the length of its second part.
std::string endlessPng() {
    std::string png = Pixels(4, 4).png();
    // Byte 33 is the first after signature and header, the top byte of the next part's length,
    // which now claims over two thousand million bytes.
    png[33] = '\x7f';
    return png;
}
// Holds the start of another frame, as a small picture inside of the file does.
const std::string kSegment = "\xff\xe1" + bigEndian(12, 2) + std::string("\xff\xc0\0\x11\x08\0\x01\0\x01\x03", 10);

}  // namespace

TEST(PictureFile, RefusesWhatNoScreenCanDrawBeforeItTakesMemory) {
    // The wrapping size times four bytes is 4 in 32 bits, so a careless product would look tiny.
    // The long PNG has a small area but too great a height. The filling holds extra FF bytes,
    // markers that carry no length, and stray letters, all of which must be passed over to reach
    // the real size.
    const std::pair<const char*, std::string> monsters[] = {
        {"png", pngHeader(24000, 24000)},
        {"png with wrapping size", pngHeader(0x80000001, 0x80000001)},
        {"long png", pngHeader(1, 2000000)},
        {"png without size", pngHeader(0, 16)},
        {"png without end", endlessPng()},
        {"jpeg", jpegHeader(65500, 65500, '\xc0')},
        {"progressive jpeg", jpegHeader(30000, 30000, '\xc2')},
        {"jpeg with a small one inside", jpegHeader(30000, 30000, '\xc0', kSegment)},
        {"jpeg with filling", jpegHeader(30000, 30000, '\xc0', "\xff\xff\x01zz\xff\xd0")},
        {"jpeg without size", "\xff\xd8\xff\xe0"},
        {"gif", "GIF89a\xff\xff\xff\xff\x80" + std::string(32, '\0')},
        {"bmp", "BM" + std::string(16, '\0') + "\0\0\xff\x7f\0\0\xff\x7f" + std::string(32, '\0')},
        {"webp", "RIFF" + bigEndian(64, 4) + "WEBPVP8X" + std::string(10, '\xff')},
        {"tga", std::string("\0\0\x02\0\0\0\0\0\0\0\0\0\xff\xff\xff\xff\x20\0", 18)},
        {"nothing", ""},
    };
    for (const auto& [name, bytes] : monsters) {
        const LogCapture log;
        EXPECT_THROW(Pixels::decode(bytes), FormatError) << name;
        EXPECT_FALSE(Texture::load(bytes, name)) << name;
        EXPECT_TRUE(log.contains(name));
    }
    // The counterpart to the refusals: a progressive picture of usual size is measured correctly
    // past the small frame hidden in the segment.
    const PictureFile wide = PictureFile::measure(jpegHeader(1920, 1080, '\xc2', kSegment));
    EXPECT_EQ(wide.width, 1920);
    EXPECT_EQ(wide.height, 1080);
}

TEST(PreparedPicture, IsTheSameWhoeverMakesIt) {
    Pixels pixels(37, 20);
    for (size_t i = 0; i < pixels.rgba.size(); i++) pixels.rgba[i] = uint8_t(i * 7);
    const auto file = std::make_shared<const std::string>(pixels.png());
    const auto expected = PreparedPicture::levelsOf(Pixels::decode(*file));
    // Sizes are halved and rounded down, but not below 1: 37x20, 18x10, 9x5, 4x2, 2x1 and 1x1. The
    // last is a single pixel of four bytes.
    ASSERT_EQ(expected.size(), 6u);
    EXPECT_EQ(expected.back().rgba.size(), 4u);

    std::vector<std::shared_ptr<PreparedPicture>> all;
    for (int i = 0; i < 50; i++) all.push_back(PreparedPicture::start(file));
    // Gives up one picture that may be waiting or in work; the others must not suffer from it.
    all[10] = nullptr;
    while (!all[20]->isReady()) std::this_thread::yield();
    // Takes from the last started to the first, so some may be asked for before they are ready.
    // The result must be the same in either case. The test comes before the decrement, which lets
    // the unsigned index reach 0 and stop.
    for (size_t i = all.size(); i-- > 0;) {
        if (!all[i]) continue;
        const auto levels = all[i]->take();
        ASSERT_EQ(levels.size(), expected.size());
        for (size_t k = 0; k < levels.size(); k++) EXPECT_EQ(levels[k].rgba, expected[k].rgba);
    }
    EXPECT_THROW(PreparedPicture::start(std::make_shared<const std::string>("no picture"))->take(), FormatError);
}
