#pragma once
#include <string>
#include <string_view>

#include "engine/files/mapped_file.h"

struct zip;

// Reads a zip archive; entries are numbered in the archive's order. Whatever is broken raises a FormatError that names
// the archive.
class ZipReader {
public:
    explicit ZipReader(const std::string& path, const std::string& password = "");
    ~ZipReader();
    ZipReader(const ZipReader&) = delete;
    ZipReader& operator=(const ZipReader&) = delete;

    int count() const;
    std::string name(int entry) const;
    int find(const std::string& name) const;  // -1 when there is no such entry
    bool isFolder(int entry) const { return name(entry).ends_with('/'); }
    std::string read(int entry) const;

    // Unpacks a file below the folder. Folders, and names that lead out of the folder, are skipped: false.
    bool extract(int entry, const std::string& folder) const;

private:
    [[noreturn]] void fail(int entry, const char* reason) const;

    const std::string path_;
    const MappedFile file_;
    zip* archive_;
    mutable size_t extracted_ = 0;  // bytes
};
