/*
 * Collects entries in a libzip archive, which writes the file only when it is closed. Each add
 * hands over its own copy of the bytes, and save closes the archive and gives up the handle.
 * Nothing may be added after that, and the destructor then has nothing left to discard.
 */
#include "engine/archive/zip_writer.h"

#include <zip.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <utility>

#include "engine/base/error.h"
#include "engine/files/files.h"

ZipWriter::ZipWriter(const std::string& path) : path_(path) {
    // Made absolute first, because a bare file name has no parent folder to create.
    files::createFolder(std::filesystem::absolute(path).parent_path().native());
    int error = 0;
    archive_ = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    if (!archive_) throw GameError("cannot write " + path + ": zip error " + std::to_string(error));
}

ZipWriter::~ZipWriter() {
    if (archive_) zip_discard(archive_);
}

void ZipWriter::add(const std::string& name, std::string_view bytes, bool compressed) {
    // Freed by the archive once it is saved, except that it forgets about empty ones.
    void* const copy = bytes.empty() ? nullptr : std::malloc(bytes.size());
    // A copy is needed because libzip reads the bytes only in save, when the caller's may be gone.
    if (copy) std::memcpy(copy, bytes.data(), bytes.size());
    zip_source_t* const source = zip_source_buffer(archive_, copy, bytes.size(), 1);
    const zip_int64_t entry = source ? zip_file_add(archive_, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (entry < 0) {
        // A source that was not added is still ours, and freeing it frees the copy too; without a
        // source the copy has to be freed itself.
        source ? zip_source_free(source) : std::free(copy);
        fail();
    }
    // DOS format: the hour starts at bit 11, the month at bit 5, and years count from 1980. A
    // fixed time keeps the archive's bytes independent of the clock.
    constexpr zip_uint16_t kNoon = 12 << 11, kNewYear1980 = 1 << 5 | 1;
    zip_file_set_dostime(archive_, zip_uint64_t(entry), kNoon, kNewYear1980, 0);
    zip_set_file_compression(archive_, zip_uint64_t(entry), compressed ? ZIP_CM_DEFLATE : ZIP_CM_STORE, 0);
}

void ZipWriter::save() {
    // A failed close leaves the archive open, so fail can still read its error and the destructor
    // discards it.
    if (zip_close(archive_) != 0) fail();
    archive_ = nullptr;
}

void ZipWriter::fail() const {
    throw GameError("cannot write " + path_ + ": " + zip_error_strerror(zip_get_error(archive_)));
}
