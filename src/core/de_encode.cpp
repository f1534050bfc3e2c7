/*
 * Enciphers texts with AES or with a light byte rotation, and computes checksums and hex forms.
 * Both ciphers work on raw bytes and carry the result as Base64, so each way back decodes the
 * Base64 first. The rotation draws its amounts from the key through GetHalfBase64, and the same
 * helper serves both directions, which therefore need the same key.
 */
#include "core/de_encode.h"

#include <algorithm>
#include <bit>
#include <cstdio>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/crypto/aes.h"
#include "engine/crypto/base64.h"
#include "engine/crypto/hash.h"

Text DeEncode::EncryptString(std::string_view plain, std::string_view key, std::string_view iv) {
    try {
        return toBase64(aesEncrypt(plain, key, iv));
    } catch (const CipherError& e) {
        std::printf("A Cryptographic error occurred: %s\n", e.what());
    } catch (const std::exception& e) {
        std::printf("An error occurred: %s\n", e.what());
    }
    return {};
}

Text DeEncode::Decrypt(std::string_view cipher, std::string_view key, std::string_view iv) {
    // Decoded outside the try, so the FormatError of a malformed text reaches the caller, while a
    // CipherError ends in an empty result.
    const std::string bytes = fromBase64(cipher);
    try {
        return textFromUtf8(aesDecrypt(bytes, key, iv));
    } catch (const CipherError& e) {
        logInfo(std::string("A Cryptographic error occurred: ") + e.what());
        return {};
    }
}

namespace {
// Rotates byte i to the left by its amount, or back to the right.
std::string rotated(std::string bytes, std::string_view key, int direction) {
    // An empty text returns before the key is looked at, so it needs none.
    if (bytes.empty()) return bytes;
    if (key.empty()) throw GameError("a text cannot be enciphered without a key");
    std::vector<int> amounts(key.size() * 2);  // two bytes for each character of the key
    for (size_t i = 0; i < amounts.size(); i++) amounts[i] = direction * DeEncode::GetHalfBase64(key, i);
    // The amounts repeat when they run out: key "p" gives 1 and 5, so the bytes turn by 1, 5, 1, 5
    // and so on. A negative amount makes rotl turn to the right, which undoes the first pass.
    for (size_t i = 0, k = 0; i < bytes.size(); i++, k = k + 1 == amounts.size() ? 0 : k + 1)
        bytes[i] = char(std::rotl(uint8_t(bytes[i]), amounts[k]));
    return bytes;
}
}  // namespace

std::string DeEncode::EncryptFast(std::string_view plain, std::string_view key) {
    return toBase64(rotated(std::string(plain), key, 1));
}

std::string DeEncode::DecryptFast(std::string_view cipher, std::string_view key) {
    return textFromUtf8(rotated(fromBase64(cipher), key, -1));
}

std::string DeEncode::GetMd5Hash(std::string_view data) { return md5(data); }

bool DeEncode::VerifyMd5Hash(std::string_view text, std::string_view hash) {
    // Letters of the given hash may be upper or lower case; a hash of another length never
    // matches.
    return std::ranges::equal(md5(text), hash, [](char digit, char given) {
        return digit == (given >= 'A' && given <= 'F' ? given - 'A' + 'a' : given);
    });
}

uint32_t DeEncode::GetCRC32Hash(std::string_view data) { return crc32(data); }
std::string DeEncode::ByteArrayToString(std::string_view bytes) { return toHex(bytes); }
std::string DeEncode::ByteToString(uint8_t byte) { return toHex({reinterpret_cast<const char*>(&byte), 1}); }

uint8_t DeEncode::GetBase64Byte(char c) {
    constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    return uint8_t(kAlphabet.find(c));  // not found is "all bits set", as wanted
}

// Even positions take the low three bits of a key character's value, odd ones the next three: 'p'
// is 41, which gives 1, then 5. A character outside the alphabet reads as 255 and gives 7 twice.
// The key must not be empty, since its size is the divisor.
int DeEncode::GetHalfBase64(std::string_view key, size_t position) {
    const uint8_t value = GetBase64Byte(key[position / 2 % key.size()]);
    return (position % 2 == 0 ? value : value >> 3) & 7;
}
