/*
 * Points the shared folders at a new temporary directory, then restores them and deletes it.
 */
#include "engine/files/temp_folder.h"

#include <cstdlib>
#include <filesystem>

#include "engine/base/error.h"

namespace {
std::string makeFolder() {
    // mkdtemp writes the final name over the X's, so it needs this changeable string.
    std::string path = std::filesystem::temp_directory_path() / "client-XXXXXX";
    if (!::mkdtemp(path.data())) throw GameError("cannot create " + path);
    return path;
}
}  // namespace

TempFolder::TempFolder() : path(makeFolder()), before_(files::folders()) {
    files::folders() = {path + "/persistent", path + "/pictures", path + "/shipped"};
}

TempFolder::~TempFolder() {
    files::folders() = before_;
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}
