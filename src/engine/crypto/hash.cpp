/*
 * Computes checksums with OpenSSL and zlib; the MD5 digest goes through toHex to become readable
 * text.
 */
#include "engine/crypto/hash.h"

#include <openssl/evp.h>
#include <zlib.h>

#include "engine/base/error.h"

std::string md5(std::string_view bytes) {
    char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest), &size, EVP_md5(), nullptr))
        throw GameError("MD5 is not available");
    // The digest is raw bytes without a closing zero, so its length must go along.
    return toHex({digest, size});
}

uint32_t crc32(std::string_view bytes) {
    return uint32_t(::crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

std::string toHex(std::string_view bytes) {
    constexpr const char* kDigits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    // The byte has to be unsigned, or values from 0x80 could give a negative index. 0xAF becomes
    // "af".
    for (const unsigned char byte : bytes) text.append({kDigits[byte >> 4], kDigits[byte & 15]});
    return text;
}
