#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "core/keys.h"
#include "engine/base/text.h"

// The text ciphers and checksums of local files, master data and the game server's envelopes.
class DeEncode {
public:
    // The pair that enciphers local files and master-data tables.
    static constexpr const std::string_view& cryptKey = Keys::localFileKey;
    static constexpr const std::string_view& cryptIV = Keys::localFileIV;

    // AES, carried as Base64. None when the cipher fails; a cipher text that is not Base64 raises a FormatError.
    static Text EncryptString(std::string_view plain, std::string_view key, std::string_view iv);
    static Text Decrypt(std::string_view cipher, std::string_view key, std::string_view iv);

    // A rotation of each byte by an amount that the key gives, carried as Base64: quick, and no protection.
    static std::string EncryptFast(std::string_view plain, std::string_view key);
    static std::string DecryptFast(std::string_view cipher, std::string_view key);

    static std::string GetMd5Hash(std::string_view data);
    static bool VerifyMd5Hash(std::string_view text, std::string_view hash);
    static uint32_t GetCRC32Hash(std::string_view data);
    static std::string ByteArrayToString(std::string_view bytes);
    static std::string ByteToString(uint8_t byte);

    static uint8_t GetBase64Byte(char c);
    static int GetHalfBase64(std::string_view key, size_t position);
};
