#include "sample/server/world_folder.h"

#include <filesystem>

#include "engine/files/files.h"
#include "engine/records/json.h"
#include "sample/server/lists.h"

using Object = JsonValue::Object;

WorldFolder::WorldFolder(std::string path) : path_(std::move(path)) {
    Object begun;
    if (!path_.empty() && json::tryRead(files::tryRead(begunFile()), begun)) finish(begun);
}

void WorldFolder::readAll(const std::string& kind, const std::function<void(const std::string&, const Object&)>& keep) {
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(path_ + "/" + kind, none))
        if (file.path().extension() == ".json")
            keep(file.path().stem().string(), json::read<Object>(files::read(file.path().string())));
}

void WorldFolder::write(const Things& things) {
    if (path_.empty()) return;
    const Object changed = newObject();
    for (const auto& [file, thing] : things)
        if (json::write(thing) != written_[file]) changed.set(file, thing);
    if (changed.size() > 1) files::writeCache(begunFile(), json::write(changed));
    finish(changed);
}

void WorldFolder::finish(const Object& begun) {
    for (const auto& [file, thing] : begun) {
        std::string text = json::write(thing);
        files::write(path_ + "/" + std::string(file), text);
        written_[file] = std::move(text);
    }
    files::remove(begunFile());
}
