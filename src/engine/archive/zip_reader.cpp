/*
 * Reads archive entries with libzip straight from the mapped file, without loading the archive as
 * a whole. The constructor opens the archive over the bytes of `file_`, which must therefore stay
 * mapped as long as `archive_` is in use. Failures while reading an entry meet in fail, which adds
 * the names of entry and archive. extract builds on name and read and keeps a running total across
 * its calls.
 */
#include "engine/archive/zip_reader.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <memory>

#include "engine/archive/gzip.h"
#include "engine/base/error.h"
#include "engine/files/files.h"

ZipReader::ZipReader(const std::string& path, const std::string& password) : path_(path), file_(path) {
    if (file_.bytes().empty()) throw FormatError(path + " is empty, not a zip archive");
    zip_error_t error;
    zip_error_init(&error);
    const std::string_view bytes = file_.bytes();
    // The 0 leaves the bytes in our hands: libzip must not free them, as they belong to the
    // mapping.
    zip_source_t* const source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    archive_ = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!archive_) {
        const std::string reason = zip_error_strerror(&error);
        // The archive takes over the source only when it opens, so after a failure it is freed
        // here. The reason was copied before, since its text belongs to `error`.
        if (source) zip_source_free(source);
        zip_error_fini(&error);
        throw FormatError(path + " cannot be opened as a zip archive: " + reason);
    }
    if (!password.empty()) zip_set_default_password(archive_, password.c_str());
}

// Closes without writing. This body runs before the members are destroyed, so the mapping is still
// there.
ZipReader::~ZipReader() { zip_discard(archive_); }

int ZipReader::count() const { return int(zip_get_num_entries(archive_, 0)); }

std::string ZipReader::name(int entry) const {
    // Gives the name's bytes as stored, without conversion. find searches with the same flag, so a
    // name from here is found again there.
    const char* const name = zip_get_name(archive_, zip_uint64_t(entry), ZIP_FL_ENC_RAW);
    return name ? name : "";
}

int ZipReader::find(const std::string& name) const {
    return int(zip_name_locate(archive_, name.c_str(), ZIP_FL_ENC_RAW));
}

std::string ZipReader::read(int entry) const {
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive_, zip_uint64_t(entry), 0),
                                                                  zip_fclose);
    if (!file) fail(entry, zip_error_strerror(zip_get_error(archive_)));

    // The size that a broken archive claims may be anything, so it is only believed up to a point.
    constexpr size_t kPiece = 64 << 10, kBelieved = 64 << 20;
    zip_stat_t facts;
    const bool known = zip_stat_index(archive_, zip_uint64_t(entry), 0, &facts) == 0 && (facts.valid & ZIP_STAT_SIZE);
    std::string bytes;
    // A claim of 10 KiB reserves 74 KiB, a claim of 4 GiB only 64 MiB and 64 KiB. The extra piece
    // is room for the last round, which reads nothing but needs its buffer all the same.
    bytes.reserve((known ? size_t(std::min<zip_uint64_t>(facts.size, kBelieved)) : 0) + kPiece);
    while (true) {
        const size_t done = bytes.size();
        bytes.resize(done + kPiece);
        const zip_int64_t n = zip_fread(file.get(), bytes.data() + done, kPiece);
        if (n < 0) fail(entry, zip_file_strerror(file.get()));
        bytes.resize(done + size_t(n));
        if (bytes.size() > kLargestUnpacked) fail(entry, "it is too large");
        if (n == 0) return bytes;
    }
}

bool ZipReader::extract(int entry, const std::string& folder) const {
    if (isFolder(entry)) return false;
    const auto inside = std::filesystem::path(name(entry)).lexically_normal();
    // Normalizing first gathers any leading ".." at the front, so one look at the first part is
    // enough: "a/../b" becomes "b" and passes, "a/../../b" becomes "../b" and is skipped.
    if (inside.empty() || inside.is_absolute() || *inside.begin() == ".." || !inside.has_filename()) return false;
    const std::string bytes = read(entry);
    // Four times 256 MiB, so 1 GiB for all files that this reader extracts; checked before the
    // file is written.
    if ((extracted_ += bytes.size()) > 4 * kLargestUnpacked) fail(entry, "the archive is too large");
    files::writeCache((folder / inside).native(), bytes);
    return true;
}

void ZipReader::fail(int entry, const char* reason) const {
    throw FormatError("cannot read " + name(entry) + " in " + path_ + ": " + reason);
}
