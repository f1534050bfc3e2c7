#include "engine/task/routine.h"

void Routine::promise_type::Nested::await_suspend(Handle caller) const {
    promise_type& child = routine.handle_.promise();
    promise_type* const outermost = caller.promise().outermost;
    outermost->innermost = child.innermost;  // not the child itself when it was stepped by hand before
    for (promise_type* p = child.innermost; p; p = p->parent) p->outermost = outermost;
    child.parent = &caller.promise();
}

void Routine::promise_type::Nested::await_resume() const {
    if (routine.handle_ && routine.handle_.promise().error) std::rethrow_exception(routine.handle_.promise().error);
}

bool Routine::ended() const { return !handle_ || !handle_.promise().innermost; }

bool Routine::isOrphan() const { return !ended() && handle_.promise().innermost->isOrphan(); }

bool Routine::step() {
    if (ended()) return false;
    promise_type& outermost = handle_.promise();
    for (;;) {
        promise_type* const running = outermost.innermost;
        if (running->isOrphan()) {
            const promise_type* waiting = running;
            while (waiting && waiting->isOrphan()) waiting = waiting->parent;
            if (!waiting) return outermost.innermost = nullptr, false;
            running->fail("the object of an awaited routine is gone");
        } else {
            Handle::from_promise(*running).resume();
        }
        if (!outermost.innermost) {
            if (outermost.error) std::rethrow_exception(std::exchange(outermost.error, {}));
            return false;
        }
        // Unless a nested routine was entered or left, this is a wait.
        if (outermost.innermost == running) return true;
    }
}

const Wait& Routine::wait() const { return handle_.promise().wait; }
