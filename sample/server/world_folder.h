#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/records/json_value.h"

// The world on disk: a file for each player, and for each thing that they share. Of what is written at once, the next
// start finds all or nothing, whenever the server is killed.
class WorldFolder {
public:
    using Things = std::map<std::string, JsonValue::Object>;  // by file

    explicit WorldFolder(std::string path);  // none: nothing is kept
    void readAll(const std::string& kind,
                 const std::function<void(const std::string&, const JsonValue::Object&)>& keep);
    // Those that have changed. A full disk raises an error, and may have taken some of them.
    void write(const Things& things);

private:
    void finish(const JsonValue::Object& begun);
    std::string begunFile() const { return path_ + "/begun.json"; }

    const std::string path_;
    std::map<std::string, std::string> written_;
};
