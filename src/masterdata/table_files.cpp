/*
 * Gathers every regular file under a folder and reads each as a JSON array, adding its rows to the
 * table that its path picks. The paths are sorted first, so the rows of a table in parts come in
 * path order.
 */
#include "masterdata/table_files.h"

#include <set>

#include "engine/files/files.h"
#include "engine/records/json.h"

namespace fs = std::filesystem;

std::map<std::string, JsonValue::Array> readTableFiles(const fs::path& folder) {
    std::set<std::string> files;  // in one order on every machine
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files.insert(fs::relative(entry.path(), folder).generic_string());
    std::map<std::string, JsonValue::Array> tables;
    for (const std::string& file : files) {
        const size_t slash = file.find('/');
        // Cut at the first slash, however deep the file lies: "Shop/a/b.json" goes to "Shop.json".
        const bool isPart = slash != file.npos && !file.starts_with("Map/");
        try {
            tables[isPart ? file.substr(0, slash) + ".json" : file].addRange(
                json::read<JsonValue::Array>(files::read((folder / file).string())));
        } catch (const std::exception& e) {
            // Names the file, which the reader's own message may lack.
            throw GameError((folder / file).string() + ": " + e.what());
        }
    }
    return tables;
}
