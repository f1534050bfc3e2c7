#pragma once
#include "engine/base/error.h"
#include "engine/records/type.h"

namespace json {

// What is read in place of a text that does not fit its type; none when it cannot be helped. For records that others
// write, who may be mistaken; whoever knows them sets it.
extern Text (*mend)(const Type& type, const std::string& text, const FormatError& why);

}  // namespace json
