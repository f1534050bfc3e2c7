#pragma once
#include "sample/server/call.h"

// Puts something into the player's gift box, with a letter.
void sendGift(Call& call, const JsonValue::Object& stuff, const Text& from, const Text& message);
