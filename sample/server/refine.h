#pragma once
#include "sample/server/call.h"

// Raising something by a step of the table Refine.
namespace refine {

// What the step costs for that thing, whose row may say what the general ids stand for. None when there is no such
// step.
JsonValue::Array costs(Call& call, int64_t type, int64_t step, const Tables::Row& thing,
                       const JsonValue::Object& piece = nullptr);
// False when there is no such step or too little for it: the call is then refused.
bool pay(Call& call, int64_t type, int64_t step, const Tables::Row& thing);

// Adds to a number among an asset's attributes.
int64_t attribute(const JsonValue::Object& asset, std::string_view key);
void setAttribute(const JsonValue::Object& asset, std::string_view key, int64_t value);

}  // namespace refine
