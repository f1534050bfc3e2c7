/*
 * Compressed bytes are carried as Base64 text; an empty text stays empty both ways and is never
 * run through gzip.
 */
#include "battle/gzip.h"

#include "engine/archive/gzip.h"
#include "engine/base/utf8.h"
#include "engine/crypto/base64.h"

std::string GZip::CompressString(std::string_view text) { return text.empty() ? "" : toBase64(gzip(text)); }

std::string GZip::DecompressString(std::string_view packed) {
    return packed.empty() ? "" : textFromUtf8(gunzip(fromBase64(packed)));
}
