/*
 * Packs and unpacks whole strings with zlib. Both directions run the same loop: offer a piece of
 * input and some room for output, then move the two counters by what zlib really used. The room is
 * reckoned beforehand when packing, but grows step by step when unpacking, as the final size is
 * not known.
 */
#include "engine/archive/gzip.h"

#include <zlib.h>

#include <algorithm>

#include "engine/base/error.h"

namespace {
constexpr int kGzip = 15 + 16;  // the largest window, with a gzip header
constexpr int kUnknownSystem = 255;

Bytef* octets(const char* p) { return reinterpret_cast<Bytef*>(const_cast<char*>(p)); }

// zlib takes its sizes as 32 bits; longer data are handed over in pieces.
uInt piece(size_t size) { return uInt(std::min<size_t>(size, 1 << 30)); }
}  // namespace

std::string gzip(std::string_view bytes) {
    z_stream z{};
    if (deflateInit2(&z, 6, Z_DEFLATED, kGzip, 8, Z_DEFAULT_STRATEGY) != Z_OK) throw GameError("cannot pack data");
    gz_header header{};
    // A fixed value, so that the stream does not depend on the system it was packed on.
    header.os = kUnknownSystem;
    deflateSetHeader(&z, &header);

    // Must follow deflateSetHeader, because the bound takes the header into account.
    std::string stream(deflateBound(&z, uLong(bytes.size())), '\0');
    size_t taken = 0, given = 0;
    for (int state = Z_OK; state == Z_OK;) {
        const uInt in = piece(bytes.size() - taken), out = piece(stream.size() - given);
        z.next_in = octets(bytes.data() + taken), z.avail_in = in;
        z.next_out = octets(stream.data() + given), z.avail_out = out;
        // Z_FINISH may only come with the piece that reaches the end of the input; up to 1 GiB
        // that is the very first one.
        state = deflate(&z, taken + in == bytes.size() ? Z_FINISH : Z_NO_FLUSH);
        taken += in - z.avail_in, given += out - z.avail_out;
    }
    deflateEnd(&z);
    stream.resize(given);
    return stream;
}

std::string gunzip(std::string_view stream, size_t largest) {
    z_stream z{};
    if (inflateInit2(&z, kGzip) != Z_OK) throw GameError("cannot unpack data");
    std::string bytes;
    int state = Z_OK;
    size_t taken = 0;
    while (state == Z_OK) {
        const size_t done = bytes.size();
        // Adds 4096 bytes at first and later doubles what is there, so large data need few rounds.
        bytes.resize(done + std::max<size_t>(done, 4096));
        const uInt in = piece(stream.size() - taken), out = piece(bytes.size() - done);
        z.next_in = octets(stream.data() + taken), z.avail_in = in;
        z.next_out = octets(bytes.data() + done), z.avail_out = out;
        state = inflate(&z, Z_NO_FLUSH);
        taken += in - z.avail_in;
        bytes.resize(done + out - z.avail_out);
        // Any state but Z_OK ends the loop, and this one also replaces a Z_STREAM_END reached
        // beyond the limit. Exactly `largest` bytes still pass.
        if (bytes.size() > largest) state = Z_MEM_ERROR;
    }
    inflateEnd(&z);
    // A stream that breaks off ends up here too: without further input inflate reports
    // Z_BUF_ERROR.
    if (state != Z_STREAM_END) throw FormatError("not a whole gzip stream");
    return bytes;
}
