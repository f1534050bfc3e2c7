/*
 * Checks the conversions between bytes and text, and the cipher and checksums built on them,
 * against fixed values. Base64 and AES are run in both directions, so a mistake shared by encoder
 * and decoder still shows against the expected text. Functions whose names begin with "try" answer
 * bad input with null, while their plain partners throw.
 */
#include <gtest/gtest.h>

#include "engine/base/utf8.h"
#include "engine/crypto/aes.h"
#include "engine/crypto/base64.h"
#include "engine/crypto/hash.h"

// The expected values were made with openssl and python3.

TEST(Base64, FollowsTheStandard) {
    // The last case reaches the two letters outside the alphanumerics: FB EF BE splits into four
    // groups of 111110, which is 62 or "+", and FF begins with 111111, which is 63 or "/".
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},        {"f", "Zg=="},          {"fo", "Zm8="},
        {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xFB\xEF\xBE\xFF", "++++/w=="}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    EXPECT_EQ(fromBase64("  Zm9v\r\n"), "foo");
}

TEST(Base64, TellsWhatIsNotBase64) {
    // In turn: missing padding, too little, too much, data after the padding, padding inside a
    // group, a line break in the middle (only blanks around the text are allowed), JSON, the URL
    // alphabet's "-", and a letter beyond ASCII.
    for (const char* text : {"Zg", "Zg=", "Z===", "Zg==Zm9v", "Zm=v", "Zm9v\nZm9v", "{\"a\":1}", "Zm9v----", "Zm9é"}) {
        EXPECT_TRUE(tryFromBase64(text) == nullptr) << text;
        EXPECT_THROW(fromBase64(text), FormatError) << text;
    }
}

TEST(Base64, LongDataKeepTheirPadding) {
    // 3 << 20 divides by three and 100 leaves one over, so the long text must still end in "==".
    const std::string bytes((3 << 20) + 100, 'x');
    EXPECT_EQ(fromBase64(toBase64(bytes)), bytes);
}

TEST(Aes, GivesWhatOtherProgramsGive) {
    const std::string_view key = "0123456789abcdef0123456789ABCDEF", iv = "fedcba9876543210";
    // Padding is added even to whole blocks: no bytes give one block of 16, 13 bytes also give
    // one, and exactly 16 give two.
    const std::pair<const char*, const char*> cases[] = {
        {"", "P2OQkDZaD+XcHzc+qpEFLw=="},
        {"héllo 世界", "y2y0dnIv12lrsl6LBnPQwg=="},
        {"0123456789abcdef", "pyGr0KY8/LmPbml2tpqhItZxRiHPHf525i+UUUbSUic="}};
    for (const auto& [plain, cipher] : cases) {
        EXPECT_EQ(toBase64(aesEncrypt(plain, key, iv)), cipher);
        EXPECT_EQ(aesDecrypt(fromBase64(cipher), key, iv), plain);
    }
}

TEST(Aes, FailsOnAWrongKeyAndDamagedData) {
    const std::string key(32, 'k'), iv(16, 'i');
    const std::string cipher = aesEncrypt("some text", key, iv);
    EXPECT_THROW(aesDecrypt(cipher, std::string(32, 'x'), iv), CipherError);
    EXPECT_THROW(aesDecrypt(cipher, "short", iv), CipherError);
    // Without its first byte the cipher text has 15 bytes, which is no whole number of blocks.
    EXPECT_TRUE(tryAesDecrypt(cipher.substr(1), key, iv) == nullptr);
    EXPECT_TRUE(tryAesDecrypt("", key, iv) == nullptr);
}

TEST(Hash, MatchesTheStandards) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("héllo 世界"), "43bc99102ce99a607b562e210927ab2c");
    EXPECT_EQ(crc32(""), 0u);
    EXPECT_EQ(crc32("123456789"), 0xCBF43926u);
    EXPECT_EQ(crc32("héllo 世界"), 0x30a80f11u);
}

TEST(Utf8, BrokenSequencesBecomeReplacementCharacters) {
    // In order: plain text stays; a leading byte order mark is dropped; a cut sequence becomes one
    // mark; C0 cannot begin a character, so it and AF give one each; a surrogate gives three; a
    // cut sequence does not swallow the "x" after it; a stray byte is noticed after eight plain
    // ones. The literal with "b" is split because the hex escape would otherwise take in the
    // letter.
    const std::pair<const char*, const char*> cases[] = {{"plain text, héllo 世界 😀", "plain text, héllo 世界 😀"},
                                                         {"\xEF\xBB\xBFmark", "mark"},
                                                         {"\xE4\xB8", "�"},
                                                         {"a\xC0\xAF"
                                                          "b",
                                                          "a��b"},
                                                         {"\xED\xA0\x80", "���"},
                                                         {"\xF0\x9F\x98x", "�x"},
                                                         {"12345678\x80", "12345678�"}};
    for (const auto& [bytes, text] : cases) EXPECT_EQ(textFromUtf8(bytes), text);
}
