#include "engine/task/tasks.h"

#include <algorithm>
#include <memory>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/base/take_out.h"
#include "engine/frame/game_clock.h"

namespace {

struct Running {
    Routine routine;
    const Target* owner;  // compared, never followed
    bool stepping = false;
    bool stopped = false;
};

// What every frame looks at lies side by side; thousands of waiting tasks cost next to nothing.
struct Entry {
    uint64_t id;
    double due = 0;
    int64_t began = 0;  // the frame in which the wait began
    Wait::Kind kind = Wait::Kind::Frames;
    bool over = false;  // ended or stopped
    std::unique_ptr<Running> task;
};

std::vector<Entry>& entries() {
    static auto& list = *new std::vector<Entry>();
    return list;
}
uint64_t lastId = 0;
int stepping = 0;  // entries are only removed while no step runs
bool anyOver = false;
int waitingForEnd = 0;  // of the frame; most frames have none

Entry* find(uint64_t id) {
    const auto it = std::ranges::lower_bound(entries(), id, {}, &Entry::id);
    return it != entries().end() && it->id == id ? &*it : nullptr;
}

void applyWait(Entry& e, const Wait& wait) {
    e.kind = wait.kind;
    e.began = GameClock::frame();
    switch (wait.kind) {
        case Wait::Kind::Frames: e.due = double(e.began) + wait.time; break;
        case Wait::Kind::Seconds: e.due = GameClock::time() + wait.time; break;
        case Wait::Kind::RealSeconds: e.due = GameClock::realTime() + wait.time; break;
        case Wait::Kind::EndOfFrame: waitingForEnd++; break;
        case Wait::Kind::Until: break;
    }
}

void finish(Entry& e) { e.over = anyOver = true; }

// The step may start other tasks, which moves the entries: look this one up again afterwards.
void step(uint64_t id) {
    Running& task = *find(id)->task;
    task.stepping = true;
    stepping++;
    bool more = false;
    guarded([&] { more = task.routine.step(); });
    stepping--;
    task.stepping = false;
    Entry& e = *find(id);
    if (!more || task.stopped) {
        finish(e);
        Routine ended = std::move(task.routine);  // frees what it held, but runs no game code
    } else {
        applyWait(e, task.routine.wait());
    }
}

bool isDue(Entry& e, int64_t frame) {
    if (e.over || e.began >= frame) return false;
    switch (e.kind) {
        case Wait::Kind::Frames: return double(frame) >= e.due;
        case Wait::Kind::Seconds: return GameClock::time() + GameClock::kHair >= e.due;
        case Wait::Kind::RealSeconds: return GameClock::realTime() + GameClock::kHair >= e.due;
        case Wait::Kind::EndOfFrame: return false;
        case Wait::Kind::Until: break;
    }
    // The condition may start tasks and so move the entries.
    const uint64_t id = e.id;
    const Wait& wait = e.task->routine.wait();
    bool over = false, failed = true;
    stepping++;
    guarded([&] { over = wait.over(), failed = false; });
    stepping--;
    if (failed) finish(*find(id));
    return over && !find(id)->over;
}

void stop(Entry& e) {
    finish(e);
    e.task->stopped = true;
}

const ResetStep reset(Tasks::clear);

}  // namespace

bool Task::isRunning() const {
    const Entry* e = find(id_);
    return e && !e->over;
}

void Task::stop() const {
    if (Entry* e = find(id_)) ::stop(*e);
}

Task Tasks::start(const Target* owner, Routine routine) {
    const uint64_t id = ++lastId;
    Entry e{id};
    e.task = std::make_unique<Running>(std::move(routine), owner);
    entries().push_back(std::move(e));
    step(id);
    return Task(id);
}

void Tasks::stopAll(const Target* owner) {
    for (Entry& e : entries())
        if (!e.over && e.task->owner == owner) stop(e);
}

void Tasks::runDue() {
    const int64_t frame = GameClock::frame();
    const size_t count = entries().size();
    for (size_t i = 0; i < count; i++)
        if (isDue(entries()[i], frame)) step(entries()[i].id);
    releaseStopped();
}

void Tasks::runEndOfFrame() {
    if (!std::exchange(waitingForEnd, 0)) return;
    std::vector<uint64_t> waiting;
    for (const Entry& e : entries())
        if (!e.over && e.kind == Wait::Kind::EndOfFrame) waiting.push_back(e.id);
    for (const uint64_t id : waiting)
        if (!find(id)->over) step(id);
    releaseStopped();
}

void Tasks::releaseStopped() {
    if (stepping || !std::exchange(anyOver, false)) return;
    // Freed here, after the list is in order again: what a routine held may look at tasks when it goes.
    const auto gone = takeOut(entries(), [](const Entry& e) { return e.over; });
}

int Tasks::count() {
    return int(std::ranges::count_if(entries(), [](const Entry& e) { return !e.over; }));
}

void Tasks::clear() {
    for (Entry& e : entries()) stop(e);
    releaseStopped();
}
