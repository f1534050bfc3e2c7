#pragma once
#include "sample/server/call.h"

// Nobody pays more than he has read: a new release may have other prices while his page still shows the old ones.
namespace prices {
void tell(Call& call, const std::string& thing, const JsonValue::Object& price);
// False when it costs more than the player was last told, or something else: the call is then refused.
bool hold(Call& call, const std::string& thing, const JsonValue::Object& price);
bool isWithin(Call& call, const JsonValue::Object& price, const JsonValue::Object& known);
}  // namespace prices
