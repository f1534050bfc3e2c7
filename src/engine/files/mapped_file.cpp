/*
 * Maps a regular file read-only into memory and hands out a view that is valid as long as the
 * object lives.
 */
#include "engine/files/mapped_file.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/base/error.h"

MappedFile::MappedFile(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    struct stat facts;
    if (file < 0 || ::fstat(file, &facts) != 0) {
        const std::string reason = std::strerror(errno);
        if (file >= 0) ::close(file);
        throw GameError("cannot read " + path + ": " + reason);
    }
    // mmap refuses a length of 0, so an empty file, like anything that is not a regular file,
    // gives an empty view.
    const size_t size = S_ISREG(facts.st_mode) ? size_t(facts.st_size) : 0;
    void* const start = size ? ::mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : nullptr;
    ::close(file);
    if (start == MAP_FAILED) throw GameError("cannot read " + path + ": " + std::strerror(errno));
    bytes_ = {static_cast<const char*>(start), size};
}

MappedFile::~MappedFile() {
    if (!bytes_.empty()) ::munmap(const_cast<char*>(bytes_.data()), bytes_.size());
}
