#pragma once
#include <cstdint>

// When something was told last: replies may overtake each other, also while the device sleeps.
struct ReplyTime {
    int64_t writtenAt = 0;  // by the server's clock, in milliseconds since 1970
    int64_t takenAt = 0;    // a stamp

    // False: what was written then is older. By the server's clock alone nothing would be new any more once that was
    // set back.
    bool renew(int64_t written, int64_t askedAt);
};

// Before a reply is read, for the next function: the stamp of when it was asked for.
void beginReply(int64_t askedAt);
// Sets the client's clock, unless a newer reply has set it already.
void takeReplyTime(int64_t written);
