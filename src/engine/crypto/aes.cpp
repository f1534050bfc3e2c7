/*
 * Encrypts and decrypts with AES-256 in CBC mode through OpenSSL. run() handles both directions
 * and returns a problem as text; runOrRaise() makes a CipherError of it, and tryAesDecrypt()
 * returns none instead.
 */
#include "engine/crypto/aes.h"

#include <openssl/evp.h>

#include <climits>
#include <memory>

namespace {

constexpr size_t kKeySize = 32, kBlockSize = 16;

const unsigned char* octets(std::string_view s) { return reinterpret_cast<const unsigned char*>(s.data()); }

// What went wrong, or nullptr.
const char* run(bool encrypt, std::string_view from, std::string_view key, std::string_view iv, std::string& to) {
    // OpenSSL gets bare pointers and reads 32 and 16 bytes from them whatever their real length,
    // so both sizes are checked before.
    if (key.size() != kKeySize) return "the key must have 32 bytes";
    if (iv.size() != kBlockSize) return "the initialisation vector must have 16 bytes";
    // OpenSSL counts in int, and the output can be one block longer than the input.
    if (from.size() > INT_MAX - kBlockSize) return "the data are too long";
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    if (!cipher || !EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, octets(key), octets(iv), encrypt))
        return "the cipher is not available";
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32.
    to.resize(from.size() + kBlockSize);
    auto* const out = reinterpret_cast<unsigned char*>(to.data());
    int body = 0, tail = 0;
    // Final writes behind what Update wrote. When decrypting, it also checks the padding and fails
    // if the length is no multiple of 16.
    if (!EVP_CipherUpdate(cipher.get(), out, &body, octets(from), int(from.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), out + body, &tail))
        return "wrong key or damaged data";
    // Cuts off the unused room. Decrypting 32 bytes that hold 20 gives a body of 16 and a tail of
    // 4.
    to.resize(size_t(body + tail));
    return nullptr;
}

std::string runOrRaise(bool encrypt, std::string_view from, std::string_view key, std::string_view iv) {
    std::string to;
    if (const char* problem = run(encrypt, from, key, iv, to)) throw CipherError(problem);
    return to;
}

}  // namespace

std::string aesEncrypt(std::string_view plain, std::string_view key, std::string_view iv) {
    return runOrRaise(true, plain, key, iv);
}

std::string aesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv) {
    return runOrRaise(false, cipher, key, iv);
}

Text tryAesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv) {
    std::string plain;
    // After a failure plain may hold part of the output, which is dropped here.
    return run(false, cipher, key, iv, plain) ? Text() : Text(std::move(plain));
}
