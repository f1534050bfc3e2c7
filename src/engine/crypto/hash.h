#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Checksums that compare files and name them; none of them protects a secret.
std::string md5(std::string_view bytes);  // 32 lower-case hexadecimal digits
uint32_t crc32(std::string_view bytes);
std::string toHex(std::string_view bytes);  // two lower-case digits a byte
