#pragma once
#include <string>
#include <string_view>

#include "engine/base/error.h"
#include "engine/base/text.h"

// A wrong key or damaged cipher text.
struct CipherError : GameError {
    using GameError::GameError;
};

// AES-256 in CBC mode with PKCS#7 padding; the key has 32 bytes, the initialisation vector 16.
std::string aesEncrypt(std::string_view plain, std::string_view key, std::string_view iv);
std::string aesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv);
// None where aesDecrypt raises a CipherError.
Text tryAesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv);
