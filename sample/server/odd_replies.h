#pragma once
#include <string>
#include <vector>

#include "engine/records/json_value.h"

// Replies as a newer release or a mistaken server would send them. What is no JSON stays as it is.

// Each list has things more, of which no table knows, and teams and sets of gear hold one.
std::string withStrangers(const std::string& json);
// One value is of another kind; the number chooses which.
std::string withOddValue(const std::string& json, unsigned number);
// All values below this one, each to be changed in place.
std::vector<JsonValue*> valuesIn(const JsonValue& value);
