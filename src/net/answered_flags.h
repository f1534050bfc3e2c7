#pragma once
#include "engine/base/text.h"

// Flags that were sent in this session and answered, also with a refusal. Who waits for one that the player does not
// hold by then would wait for ever.
class AnsweredFlags {
public:
    static bool has(const Text& flag);
};
