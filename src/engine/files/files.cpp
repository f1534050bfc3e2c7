/*
 * Reads, writes, moves and deletes whole files, with POSIX calls where flags, rights or syncing
 * matter and std::filesystem for much of the rest. read and tryRead share readAll and differ in
 * how they report trouble; write and writeCache share replace and differ in whether they wait for
 * the disk. The low-level helpers return false and leave the cause in errno, from which the
 * callers that throw build their message. Folders is one shared, changeable object, so a new value
 * counts from the next call on.
 */
#include "engine/files/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <system_error>
#include <utility>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"

namespace fs = std::filesystem;

namespace {

[[noreturn]] void fail(const char* action, std::string_view path, const std::error_code& error) {
    throw GameError("cannot " + std::string(action) + " " + std::string(path) + ": " + error.message());
}
// Takes the cause from errno, so nothing that changes errno may run between the failing call and
// this one.
[[noreturn]] void fail(const char* action, std::string_view path) {
    fail(action, path, std::error_code(errno, std::generic_category()));
}

// Closes itself; a file that is being written is closed by hand, since closing may report a failure.
struct Descriptor {
    int id;
    ~Descriptor() {
        // A negative id stands for a failed open or a file already closed by hand.
        if (id >= 0) ::close(id);
    }
};

bool readAll(const std::string& path, std::string& to) {
    // Without O_NONBLOCK, opening a named pipe would wait for a writer and never get to the type
    // check below.
    const Descriptor file{::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK)};
    struct stat facts;
    if (file.id < 0 || ::fstat(file.id, &facts) != 0) return false;
    if (!S_ISREG(facts.st_mode)) return errno = S_ISDIR(facts.st_mode) ? EISDIR : EINVAL, false;
    // The size is a first guess. If a file of 100 bytes is cut to 60 meanwhile, read returns 0 at
    // 60 and the result is trimmed to that; bytes appended later are left out.
    to.resize(size_t(facts.st_size));
    size_t done = 0;
    while (done < to.size()) {
        const ssize_t n = ::read(file.id, to.data() + done, to.size() - done);
        if (n < 0 && errno == EINTR) continue;
        if (n < 0) return false;
        if (n == 0) break;
        done += size_t(n);
    }
    to.resize(done);
    return true;
}

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t n = ::write(file, bytes.data(), bytes.size());
        if (n < 0 && errno == EINTR) continue;
        if (n < 0) return false;
        // write may take only a part, say 4096 of 10000 bytes; the loop goes on with the other
        // 5904.
        bytes.remove_prefix(size_t(n));
    }
    return true;
}

// Compares sizes first, so a file of another length is not read at all. A missing file sets the
// error and counts as different.
bool holds(const std::string& path, std::string_view bytes) {
    std::error_code none;
    std::string present;
    return fs::file_size(path, none) == bytes.size() && !none && readAll(path, present) && present == bytes;
}

void replace(std::string_view path, std::string_view bytes, bool reachesTheDisk) {
    const std::string target(path), beside = target + ".new";
    // The slash keeps a sibling such as "run-data/persistent2" from counting as the persistent
    // folder.
    const mode_t mode = path.starts_with(files::folders().persistent + "/") ? 0600 : 0644;
    // A full disk takes nothing, but may have it all.
    if (holds(target, bytes)) return void(::chmod(target.c_str(), mode));
    // A bare file name has no parent, and there is nothing to create.
    if (const auto folder = fs::path(target).parent_path(); !folder.empty()) files::createFolder(folder.native());
    Descriptor file{::open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode)};
    if (file.id < 0) fail("write", path);
    ::fchmod(file.id, mode);  // an earlier version may have left it
    // The sync has to come before the rename, or a crash could leave the final name on a file
    // whose bytes never arrived.
    const bool written = writeAll(file.id, bytes) && (!reachesTheDisk || ::fsync(file.id) == 0);
    // The exchange keeps the destructor from closing the same number twice. A failing close counts
    // as a failed write, and the target then stays untouched.
    if (written && ::close(std::exchange(file.id, -1)) == 0 && ::rename(beside.c_str(), target.c_str()) == 0) return;
    // Saved before unlink can overwrite errno.
    const std::error_code error(errno, std::generic_category());
    ::unlink(beside.c_str());
    fail("write", path, error);
}

}  // namespace

namespace files {

Folders& folders() {
    static Folders folders;
    return folders;
}

bool exists(std::string_view path) {
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

bool isMissing(std::string_view path) {
    std::error_code ignored;
    return fs::status(path, ignored).type() == fs::file_type::not_found;
}

std::string read(std::string_view path) {
    std::string bytes;
    if (!readAll(std::string(path), bytes)) fail("read", path);
    return bytes;
}

Text tryRead(std::string_view path) {
    std::string bytes;
    return readAll(std::string(path), bytes) ? Text(std::move(bytes)) : Text();
}

Text tryReadText(std::string_view path) {
    Text bytes = tryRead(path);
    // None stays none, so a caller can tell an unreadable file from an empty one.
    return bytes == nullptr ? bytes : Text(textFromUtf8(std::move(bytes)));
}

void write(std::string_view path, std::string_view bytes) { replace(path, bytes, true); }
void writeCache(std::string_view path, std::string_view bytes) { replace(path, bytes, false); }
void secure(std::string_view path) {
    const Descriptor file{::open(std::string(path).c_str(), O_RDONLY | O_CLOEXEC)};
    if (file.id < 0 || ::fsync(file.id) != 0) logWarning("the disk may lose " + std::string(path));
}

void move(std::string_view from, std::string_view to) {
    std::error_code error;
    // A file already at the destination is replaced; a destination on another file system is an
    // error, since rename does not copy.
    fs::rename(from, to, error);
    if (error) fail("move", from, error);
}

void createFolder(std::string_view path) {
    std::error_code error;
    fs::create_directories(path, error);
    if (error) fail("create", path, error);
}

void remove(std::string_view path) {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) fail("delete", path, error);
}
bool tryRemove(std::string_view path) {
    try {
        remove(path);
        return true;
    } catch (const GameError& e) {
        logError(e.what());
        return false;
    }
}

bool hasRoom(size_t bytes) {
    const std::string probe = folders().persistent + "/room.new";
    std::error_code ignored;
    fs::create_directories(folders().persistent, ignored);
    const Descriptor file{::open(probe.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
    if (file.id < 0) return false;
    // Reserves real space instead of only setting a length, so a full disk shows here. The call
    // returns its error and does not use errno.
    const bool fits = ::posix_fallocate(file.id, 0, off_t(bytes)) == 0;
    ::unlink(probe.c_str());
    return fits;
}

bool claim(const std::string& folder) {
    std::error_code ignored;
    fs::create_directories(folder, ignored);
    const int id = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);  // closed with the program
    // False only when the lock is taken; a folder that cannot be opened counts as claimed. The
    // lock belongs to this one open descriptor, so a second claim of the same folder by this
    // program fails too.
    return id < 0 || ::flock(id, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

}  // namespace files
