#pragma once
#include <cstdint>

// When the server wrote its replies, by its own clock in milliseconds since 1970: they may overtake each other.

// Sets the client's clock, unless a newer reply has set it already.
void takeReplyTime(int64_t written);
// Whether a reply is older than another one. More than two minutes say nothing: then the server's clock was set back.
bool isOlderReply(int64_t written, int64_t other);
