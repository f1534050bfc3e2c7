/*
 * A plain record of one chat entry: number, type, two ids, text and time.
 */
#pragma once
#include "engine/records/record.h"

struct ChatLog {
    RECORD(ChatLog)
    FIELD(int, talkID) = 0;  // its number within the conversation
    FIELD(Text, chatType);
    FIELD(Text, UID);
    FIELD(Text, targetUID);
    FIELD(Text, msg);
    FIELD(DateTime, createdAt);
};
