#pragma once
#include <functional>
#include <string_view>

#include "engine/records/record_info.h"

// Reads a value from plain text, as attributes of templates have it: numbers, true and false, names of enumeration
// members, colours, "1, 2, 3" for vectors and lists, JSON for what has more in it. False when the text has another
// form.
bool readText(const Type& type, void* to, std::string_view text);

// Where a link of the source points in the copy.
using Relink = std::function<Target*(Target*)>;
// A copy that shares no list, map or record with the source.
void cloneValue(const Type& type, void* to, const void* from, const Relink& relink);
void cloneFields(const RecordInfo& info, char* to, const char* from, const Relink& relink);

// The value of one field into a variable of that type; false when the types differ.
bool copyField(const Field& field, const char* record, const Type& type, void* to);
