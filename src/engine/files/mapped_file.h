#pragma once
#include <string>
#include <string_view>

// A file's content without reading it first. It stays readable when the file is replaced or deleted meanwhile.
class MappedFile {
public:
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;

    std::string_view bytes() const { return bytes_; }

private:
    std::string_view bytes_;
};
