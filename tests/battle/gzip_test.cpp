/*
 * Checks packing against bytes from another program, brings texts back through both directions and
 * expects a FormatError for damaged data. The GZip class speaks Base64, gzip() and gunzip() raw
 * bytes.
 */
#include "battle/gzip.h"

#include <gtest/gtest.h>

#include "engine/archive/gzip.h"
#include "engine/base/error.h"
#include "engine/crypto/base64.h"

TEST(GZip, PacksAsOtherProgramsDo) {
    // From python3: base64(gzip.compress(text, mtime=0)), apart from the two bytes that name the level and the system.
    std::string expected = fromBase64("H4sIAAAAAAACAysxKDC2LjE0MEg2NDIwVnY0Ny82NTAwtH6yY9rzqT0AX8l8yR4AAAA=");
    expected[8] = 0;
    expected[9] = char(255);
    EXPECT_EQ(GZip::CompressString("t0p3;t100c1203#A77s5001;世界"), toBase64(expected));
    EXPECT_EQ(GZip::DecompressString(toBase64(expected)), "t0p3;t100c1203#A77s5001;世界");
    EXPECT_EQ(GZip::CompressString(""), "");
    EXPECT_EQ(GZip::DecompressString(""), "");
}

TEST(GZip, LongTextsComeBack) {
    std::string text;
    // 100003 is prime, so the numbers do not repeat: 13 * 7919 % 100003 is 2944.
    for (int i = 0; i < 100000; i++) text += "t" + std::to_string(i * 7919 % 100003) + ";";
    EXPECT_EQ(GZip::DecompressString(GZip::CompressString(text)), text);
}

TEST(GZip, DamageRaisesAFormatError) {
    const std::string packed = gzip("some text");
    EXPECT_THROW(GZip::DecompressString("no Base64"), FormatError);
    EXPECT_THROW(gunzip("no gzip stream"), FormatError);
    // Zero bytes count as damage here, though DecompressString takes an empty text.
    for (size_t n = 0; n < packed.size(); n++) EXPECT_THROW(gunzip(packed.substr(0, n)), FormatError);
    std::string wrongSum = packed;
    // The last eight bytes are checksum and length, four each; this one is in the checksum.
    wrongSum[packed.size() - 6] ^= 1;
    EXPECT_THROW(gunzip(wrongSum), FormatError);
}
