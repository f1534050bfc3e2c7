#pragma once
#include <functional>
#include <string>

#include "engine/base/error.h"
#include "engine/records/record_info.h"

namespace json {

// What is read in place of a text that does not fit its type; none when it cannot be helped. For records that others
// write, who may be mistaken; whoever knows them sets it.
extern Text (*mend)(const Type& type, const std::string& text, const FormatError& why);

// Told of each key that no field takes. Newer servers may send some; a table of one's own has it misspelt.
extern std::function<void(const RecordInfo& record, const std::string& key)> unknownKey;

}  // namespace json
