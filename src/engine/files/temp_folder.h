#pragma once
#include <string>

#include "engine/files/files.h"

// A fresh folder for tests and tools, which leave a player's device alone: the game's own folders lie in it until it is
// deleted again.
class TempFolder {
public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }

    const std::string path;

private:
    const files::Folders before_;
};
