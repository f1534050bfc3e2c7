#pragma once
#include "engine/records/record.h"

// How far the player is with a task.
struct TaskProgress {
    RECORD(TaskProgress)
    FIELD(int, id) = 0;
    FIELD(int, count) = 0;
    FIELD(Map<Text, int>, countLog);  // separate counts by index
    FIELD(bool, received) = false;
    FIELD(DateTime, updatedAt);

    // The total when there is no separate count of that index.
    int GetCount(int countLogIndex) const;
};
