/*
 * Picks a task's count: -1 gives the total, 2 the entry "2".
 */
#include "net/task_progress.h"

#include "engine/text/number.h"

DEFINE_RECORD(TaskProgress)

int TaskProgress::GetCount(int countLogIndex) const {
    return countLogIndex < 0 ? count : countLog.get(toText(countLogIndex), count);
}
