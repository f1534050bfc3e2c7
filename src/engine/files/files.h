#pragma once
#include <string>
#include <string_view>

#include "engine/base/text.h"

// The device's files. Paths are UTF-8; failures of the file system raise a GameError that names the path.
namespace files {

// Where this run keeps its files; the command line and tests choose them before anything is read.
struct Folders {
    std::string persistent = "run-data/persistent";     // settings, identity, caches
    std::string applicationData = "run-data/pictures";  // what the player may want to find, such as saved pictures
    std::string shipped = "run-data/shipped";           // comes with the program and is only read
};
Folders& folders();

bool exists(std::string_view path);
// Nothing is there; false also when nobody can tell at the moment.
bool isMissing(std::string_view path);
std::string read(std::string_view path);
// None when there is no such file or it cannot be read.
Text tryRead(std::string_view path);
// The same for texts: a leading byte-order mark is dropped, broken characters become U+FFFD.
Text tryReadText(std::string_view path);

// Replaces the whole file or leaves the old one as it was, whatever happens meanwhile. Creates the folder. What has
// these bytes already is not written. Nobody else may read what lies in the persistent folder.
void write(std::string_view path, std::string_view bytes);
// The same for what can be fetched again: it may be lost when the device fails right after, but never half kept.
void writeCache(std::string_view path, std::string_view bytes);
// Waits until the disk holds what was written there, if it can.
void secure(std::string_view path);

void move(std::string_view from, std::string_view to);
void createFolder(std::string_view path);
// Deletes a file, or a folder with all it holds. Nothing there is no error.
void remove(std::string_view path);
// False, and a line in the log, when something could not be deleted.
bool tryRemove(std::string_view path);

// Whether the persistent folder can take so much more, as a rule the downloads of a start. Tells the player whether the
// disk is at fault.
bool hasRoom(size_t bytes = 16 << 20);
// Keeps other programs that ask from using the folder as long as this one runs; false when one of them has it.
bool claim(const std::string& folder);

}  // namespace files
