/*
 * Checks two ciphers with Base64 texts, AES and a fast one based on rotation, along with the
 * helpers for hashes, against known results and bad input.
 */
#include "core/de_encode.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/log.h"

// The expected cipher texts were made with openssl and python3.

TEST(DeEncode, AesTextsMatchOtherProgramsAndFailAsNone) {
    const std::string key = "0123456789abcdef0123456789ABCDEF", iv = "fedcba9876543210";
    const std::string cipher = "y2y0dnIv12lrsl6LBnPQwg==";
    EXPECT_EQ(DeEncode::EncryptString("héllo 世界", key, iv), cipher);
    EXPECT_EQ(DeEncode::Decrypt(cipher, key, iv), "héllo 世界");

    const LogCapture log;
    // A wrong key gives null and one log line, and a key of the wrong length gives null as well.
    // Text that is no Base64 throws instead, so callers have two kinds of failure to handle.
    EXPECT_TRUE(DeEncode::Decrypt(cipher, std::string(32, '1'), iv) == nullptr);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.lines[0].text.starts_with("A Cryptographic error occurred: "));
    EXPECT_THROW(DeEncode::Decrypt("{not Base64}", key, iv), FormatError);
    EXPECT_TRUE(DeEncode::EncryptString("text", "short key", iv) == nullptr);
}

TEST(DeEncode, FastCipherRotatesEachByteByTheKey) {
    const struct {
        const char *plain, *key, *cipher;
    } cases[] = {{"", "any", ""},
                 {"abcd", "AA", "YWJjZA=="},
                 {"abcd", ";", "sDGxMg=="},
                 {"héllo 世界, a longer text", "Key+9;z", "oYdqY7HbCHIXS/PKZAuAwghjvZvZsk4QOrLDHQ=="}};
    // Both directions are checked. The key may be shorter than the text, even a single character,
    // but an empty one throws.
    for (const auto& c : cases) {
        EXPECT_EQ(DeEncode::EncryptFast(c.plain, c.key), c.cipher);
        EXPECT_EQ(DeEncode::DecryptFast(c.cipher, c.key), c.plain);
    }
    EXPECT_THROW(DeEncode::EncryptFast("text", ""), GameError);
    EXPECT_THROW(DeEncode::DecryptFast("no Base64", "key"), FormatError);
}

TEST(DeEncode, HashesCompareWithoutCase) {
    EXPECT_TRUE(DeEncode::VerifyMd5Hash("", "D41D8CD98F00B204e9800998ecf8427e"));
    // One digit short, 31 instead of 32, so a matching beginning is not enough.
    EXPECT_FALSE(DeEncode::VerifyMd5Hash("", "d41d8cd98f00b204e9800998ecf8427"));
    EXPECT_EQ(DeEncode::ByteToString(0x0A), "0a");
}
