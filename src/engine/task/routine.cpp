#include "engine/task/routine.h"

// A member routine whose object is gone. Nothing of it may be called any more.
static bool isOrphan(const Routine::promise_type& p) { return p.self.wasSet() && !p.self; }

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

bool Routine::step() {
    if (ended()) return false;
    promise_type& outermost = handle_.promise();
    for (;;) {
        promise_type* const running = outermost.innermost;
        if (isOrphan(*running)) {
            const promise_type* waiting = running;
            while (waiting && isOrphan(*waiting)) waiting = waiting->parent;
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

const Wait& Routine::wait() const {
    static const Wait over = Wait::until([] { return true; });  // the next step ends an orphan
    const promise_type* const running = handle_.promise().innermost;
    return running && isOrphan(*running) ? over : handle_.promise().wait;
}
