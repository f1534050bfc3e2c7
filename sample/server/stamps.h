#pragma once
#include "sample/server/call.h"

// Milliseconds since the time that a record has under this key. One that lies ahead was written while the server's
// clock was ahead, and becomes now.
int64_t passedSince(Call& call, const JsonValue::Object& record, std::string_view key);
