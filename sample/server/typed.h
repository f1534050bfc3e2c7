#pragma once
#include "engine/text/characters.h"
#include "sample/server/call.h"

// Refuses a text that is longer than the client's fields take; sizeKey is their limit in the tables.
inline bool isTooLong(Call& call, const char* sizeKey, const Text& typed) {
    if (utf16Length(typed) <= call.tables().config(sizeKey, 100)) return false;
    call.refuse(-110, "That is too long.");
    return true;
}
