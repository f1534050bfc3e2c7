#pragma once
#include "sample/server/call.h"

// Puts something into a player's gift box, with a letter; into that of whoever asks.
void sendGift(Call& call, Player& to, const JsonValue::Object& stuff, const Text& from, const Text& message);
inline void sendGift(Call& call, const JsonValue::Object& stuff, const Text& from, const Text& message) {
    sendGift(call, *call.player, stuff, from, message);
}
// For what comes again and again: as long as the last letter with these words waits, it is added to that.
void keepGift(Call& call, const JsonValue::Object& stuff, const Text& from, const Text& message);
