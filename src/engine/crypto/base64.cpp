/*
 * Turns bytes into Base64 and back on top of OpenSSL's block functions. Decoding settles blanks,
 * length and padding before the text reaches OpenSSL, and reports a bad text as none. fromBase64
 * takes the same path and raises an error in place of none.
 */
#include "engine/crypto/base64.h"

#include <openssl/evp.h>

#include <climits>

#include "engine/base/error.h"

std::string toBase64(std::string_view bytes) {
    // Four bytes need two groups: (4 + 2) / 3 * 4 + 1 = 9. The closing zero of one piece is
    // overwritten by the next.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // one more for the encoder's closing zero
    constexpr size_t kPiece = 3 << 20;                       // whole groups, so that only the last piece is padded
    size_t written = 0;
    for (size_t at = 0; at < bytes.size(); at += kPiece) {
        const std::string_view piece = bytes.substr(at, kPiece);
        written += size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data() + written),
                                          reinterpret_cast<const unsigned char*>(piece.data()), int(piece.size())));
    }
    text.resize(written);
    return text;
}

Text tryFromBase64(std::string_view text) {
    constexpr const char* kBlanks = " \t\r\n";
    const size_t first = text.find_first_not_of(kBlanks);
    // Blanks alone decode to no bytes, which is a valid result and differs from none.
    if (first == std::string_view::npos) return "";
    text = text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
    if (text.size() % 4 != 0 || text.size() > INT_MAX) return {};

    // The decoder takes "=" for a letter and passes over line ends, so both are ruled out here.
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    if (text.substr(0, text.size() - padding).find('=') != std::string_view::npos) return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    const int decoded = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                        reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    // The decoder counts three bytes a group, padding included, and gives -1 for a foreign
    // character. "TQ==" gives 3, and taking off the padding of 2 leaves one byte.
    if (decoded != int(bytes.size())) return {};
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string fromBase64(std::string_view text) {
    Text bytes = tryFromBase64(text);
    if (bytes == nullptr) throw FormatError("a text of " + std::to_string(text.size()) + " characters is not Base64");
    return bytes;
}
