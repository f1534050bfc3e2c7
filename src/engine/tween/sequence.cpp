#include "engine/tween/sequence.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"

struct SequenceState {
    struct Part {
        Motion motion;
        Motion::Setter set;  // once it has begun
        bool isOver = false;
    };
    using Group = std::deque<Part>;  // side by side

    // What a motion changes may tell others, who may stop, add or rewind: nothing is freed while it plays.
    std::deque<Group> groups;
    size_t first = 0, current = 0;
    int jumps = 0;    // counts stops and new starts
    double time = 0;  // of the current group
    bool hasStarted = false, ignoresTimeScale = false;
    Callback<> whenDone, whenStopped;

    bool isOver() const { return current >= groups.size(); }
    void restart() { current = first, time = 0, hasStarted = false, jumps++; }
    void drop() { first = current = groups.size(), jumps++; }
    void play(double seconds);
    bool playGroup();
};

static std::vector<std::shared_ptr<SequenceState>>& running() {
    static auto& list = *new std::vector<std::shared_ptr<SequenceState>>();
    return list;
}
static const ResetStep reset([] { running().clear(); });

// True once all of it is over.
bool SequenceState::playGroup() {
    bool isOver = true;
    Group& group = groups[current];
    const int jumpsBefore = jumps;
    for (size_t i = 0; i < group.size() && jumps == jumpsBefore; i++) {
        Part& part = group[i];
        if (part.isOver) continue;
        const Motion& m = part.motion;
        if (!part.set) part.set = m.begin();
        double share = m.seconds > 0 ? time / double(m.seconds) : 1;
        if (m.isEndless && m.seconds > 0)
            share = 1 - std::fabs(1 - std::fmod(share, 2.));
        else
            part.isOver = share >= 1;
        part.set(eased(m.ease, float(std::min(share, 1.))));
        isOver &= part.isOver;
    }
    return isOver && jumps == jumpsBefore;
}

void SequenceState::play(double seconds) {
    groups.erase(groups.begin(), groups.begin() + ptrdiff_t(first));
    current -= std::exchange(first, 0);
    for (time += seconds; !isOver(); current++) {
        if (std::ranges::any_of(groups[current], [](const Part& p) { return !p.motion.target; })) {
            drop();
            whenDone = nullptr;
            return;
        }
        if (!playGroup()) return;
        double longest = 0;
        for (const Part& p : groups[current]) longest = std::max(longest, double(p.motion.seconds));
        time -= longest;
    }
}

Sequence::Sequence() : state_(std::make_shared<SequenceState>()) {}

bool Sequence::isRunning() const { return !state_->isOver(); }

Sequence& Sequence::append(Motion motion) {
    SequenceState& s = *state_;
    const bool isFirst = s.isOver();
    if (isFirst) s.drop(), s.restart();
    s.groups.emplace_back().push_back({std::move(motion), {}});
    if (isFirst) run();
    if (isFirst && s.groups.back()[0].motion.seconds <= 0) s.playGroup();
    return *this;
}

void Sequence::run() {
    if (!std::ranges::count(running(), state_)) running().push_back(state_);
}

Sequence& Sequence::join(Motion motion) {
    if (!isRunning()) return append(std::move(motion));
    state_->groups.back().push_back({std::move(motion), {}});
    return *this;
}

Sequence& Sequence::ignoreTimeScale() { return state_->ignoresTimeScale = true, *this; }
Sequence& Sequence::whenDone(Callback<> f) { return state_->whenDone += f, *this; }
Sequence& Sequence::whenStopped(Callback<> f) { return state_->whenStopped += f, *this; }

void Sequence::stop() {
    state_->drop();
    state_->whenDone = nullptr;
    state_->whenStopped();
}

void Sequence::rewind() {
    SequenceState& s = *state_;
    for (size_t i = std::min(s.current + 1, s.groups.size()); i-- > s.first;)
        for (SequenceState::Part& part : s.groups[i]) {
            if (part.set && part.motion.target) part.set(0);
            part.isOver = false;
        }
    s.restart();
    run();
}

void Sequence::playAll() {
    const auto all = running();  // actions may start others
    for (const auto& s : all) {
        const float frame = s->ignoresTimeScale ? GameClock::smoothFrameTime() : GameClock::frameTime();
        bool isFine = false;
        guarded([&] { s->play(std::exchange(s->hasStarted, true) ? double(frame) : 0), isFine = true; });
        if (!isFine) s->drop();
        if (s->isOver()) guarded(std::exchange(s->whenDone, nullptr));
    }
    std::erase_if(running(), [](const auto& s) { return s->isOver(); });
}
