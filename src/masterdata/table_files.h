#pragma once
#include <filesystem>
#include <map>
#include <string>

#include "engine/records/json_value.h"

// The readable sources of the tables in a folder, by the name of the file that a client loads. A table may lie in
// parts, a file a feature: ConfigString/shop.json adds its rows to ConfigString.json. In Map/ each file is one of its
// own.
std::map<std::string, JsonValue::Array> readTableFiles(const std::filesystem::path& folder);
