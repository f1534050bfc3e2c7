/*
 * Drives the routines in list order; a pass in which the last of them end still awaits a default
 * Wait.
 */
#include "core/co_routine_pipeline.h"

Routine CoRoutinePipeline::run(List<Shared<Routine>> routines) {
    while (routines.any([](const auto& r) { return !r->ended(); })) {
        Wait wait;
        for (const auto& routine : routines)
            if (routine->step()) wait = routine->wait();
        co_await wait;
    }
    routines.clear();
}
