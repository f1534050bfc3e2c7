#pragma once
#include <string>
#include <string_view>

struct zip;

// Makes a zip archive; the same entries always give the same bytes.
class ZipWriter {
public:
    explicit ZipWriter(const std::string& path);
    ~ZipWriter();  // without save() nothing is written
    ZipWriter(const ZipWriter&) = delete;
    ZipWriter& operator=(const ZipWriter&) = delete;

    // Pictures, sounds and cipher texts do not get smaller: store them uncompressed.
    void add(const std::string& name, std::string_view bytes, bool compressed = true);
    void save();

private:
    [[noreturn]] void fail() const;

    const std::string path_;
    zip* archive_;
};
