#pragma once
#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/task/routine.h"

// Steps several routines side by side, one step of each per pass, until all have ended. Between two passes only the
// wait of the last one that is still running counts.
class CoRoutinePipeline {
public:
    CoRoutinePipeline() { Reset(); }
    void Reset() { coroutines.clear(); }
    void AddCoroutine(Routine routine) { coroutines.add(New<Routine>(std::move(routine))); }
    // Leaves the pipeline empty, ready to be filled again.
    Routine Run() const { return run(coroutines); }

private:
    static Routine run(List<Shared<Routine>> routines);
    List<Shared<Routine>> coroutines;
};
