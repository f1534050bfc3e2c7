#include "engine/scene/world.h"

#include <algorithm>
#include <deque>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/base/take_out.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/activation.h"
#include "engine/scene/scene.h"

namespace {

// Components that want one callback. Leaving only empties the place, so that a loop over the list goes on safely.
struct Listeners {
    std::vector<Component*> list;
    bool hasGaps = false;

    void add(Component* c) { list.push_back(c); }
    void remove(Component* c) {
        const auto it = std::find(list.rbegin(), list.rend(), c);
        if (it == list.rend()) return;
        *it = nullptr;
        hasGaps = true;
    }
    // Those that come while it runs wait for the next time.
    template <class F>
    void call(F f) {
        if (hasGaps) std::erase(list, nullptr);
        hasGaps = false;
        const size_t count = list.size();
        for (size_t i = 0; i < count; i++)
            if (Component* c = list[i]) guarded([&] { f(*c); });
    }
};

struct LaterCall {
    double due;
    int64_t asked;        // in which frame; it comes in a later one
    const Target* owner;  // compared, never followed
    std::string name;
    std::function<void()> f;
};

struct State {
    std::vector<std::unique_ptr<Object>> objects;
    std::vector<Object*> leaving;
    std::vector<Component*> firstFrames;
    Listeners frame, motion, late, fixed;
    std::vector<LaterCall> calls;  // by time
    uint64_t changes = 0, treeChanges = 0;
    bool anyGone = false;
    Object* nowhere = nullptr;
    std::deque<std::unique_ptr<Component>> blanks;
};
State& state() {
    static auto& s = *new State();
    return s;
}

const ResetStep reset(World::clear);

}  // namespace

bool World::isPlaying = true;

Object& World::own(Object* object) { return *state().objects.emplace_back(object); }
void World::changed() { state().changes++; }
void World::treeChanged() { state().changes++, state().treeChanges++; }
uint64_t World::treeChanges() { return state().treeChanges; }
uint64_t World::changes() { return state().changes; }
int World::objectCount() { return int(state().objects.size()) - (state().nowhere != nullptr); }

Object& World::nowhere() {
    State& s = state();
    if (!s.nowhere) s.nowhere = &Object::makeLoose("(empty slot)");
    return *s.nowhere;
}

// A fresh one for each call, so that nothing set on an empty slot can be read back. All are kept until the frame ends:
// a method that runs on one may call many others.
Component& World::blank(const ComponentType& type) {
    if (!type.create) throw GameError(std::string("an empty slot of the abstract ") + type.name);
    const auto& blank = state().blanks.emplace_back(type.create());
    blank->object_ = &nowhere();
    return *blank;
}

// --- Callbacks

void World::listen(Component& c) {
    State& s = state();
    if (!c.hadFirstFrame_) s.firstFrames.push_back(&c);
    if (c.type().everyFrame) s.frame.add(&c);
    if (c.type().motion) s.motion.add(&c);
    if (c.type().lateFrame) s.late.add(&c);
    if (c.type().fixedStep) s.fixed.add(&c);
}

void World::unlisten(Component& c) {
    State& s = state();
    if (!c.hadFirstFrame_) std::ranges::replace(s.firstFrames, &c, static_cast<Component*>(nullptr));
    if (c.type().everyFrame) s.frame.remove(&c);
    if (c.type().motion) s.motion.remove(&c);
    if (c.type().lateFrame) s.late.remove(&c);
    if (c.type().fixedStep) s.fixed.remove(&c);
}

void World::runFirstFrames() {
    State& s = state();
    const size_t count = s.firstFrames.size();
    for (const bool controllers : {false, true})
        for (size_t i = 0; i < count; i++) {
            Component* const c = s.firstFrames[i];
            if (!c || c->type().controller != controllers) continue;
            s.firstFrames[i] = nullptr;
            c->hadFirstFrame_ = true;
            guarded([&] { c->onFirstFrame(); });
        }
    std::erase(s.firstFrames, nullptr);
}

void World::runFixedSteps() {
    while (GameClock::takeFixedStep()) state().fixed.call([](Component& c) { c.onFixedStep(); });
}

void World::runFrame() {
    runFirstFrames();
    state().frame.call([](Component& c) { c.onFrame(); });
}

void World::runMotion() {
    state().motion.call([](Component& c) { c.onMotion(); });
}

void World::runLateFrame() {
    // A first frame may show more objects; nothing may be drawn before its own.
    for (int rounds = 0; !state().firstFrames.empty() && rounds < 100; rounds++) runFirstFrames();
    state().late.call([](Component& c) { c.onLateFrame(); });
}

// --- Delayed calls

void World::callLater(const Target* owner, std::string name, double seconds, std::function<void()> f) {
    if (owner->retired()) return;  // destroyed at once, while its own code still ran
    auto& calls = state().calls;
    const double due = GameClock::time() + seconds;
    calls.insert(std::ranges::upper_bound(calls, due, {}, &LaterCall::due),
                 {due, GameClock::frame(), owner, std::move(name), std::move(f)});
}

void World::cancelCall(const Target* owner, std::string_view name) {
    std::erase_if(state().calls, [&](const LaterCall& c) { return c.owner == owner && c.name == name; });
}

void World::runLaterCalls() {
    auto& calls = state().calls;
    const auto isDue = [](const LaterCall& c) {
        return c.due <= GameClock::time() + GameClock::kHair && c.asked < GameClock::frame();
    };
    for (auto next = calls.begin(); (next = std::ranges::find_if(calls, isDue)) != calls.end();) {
        const auto f = std::move(next->f);
        calls.erase(next);
        guarded(f);
    }
}

// --- The end of objects

void Object::destroy() {
    if (leaving_ || this == &World::nowhere()) return;
    leaving_ = true;
    World::treeChanged();
    changedAround();
    state().leaving.push_back(this);
}

void Object::destroyNow() {
    if (this == &World::nowhere()) return;
    leaving_ = true;
    World::remove({this});
}

// All that go together hear "disabled", then "destroyed", before any reference to them becomes none.
// The memory is kept until the frame removes destroyed objects: callers may still stand in its code.
void World::remove(std::vector<Object*> roots) {
    std::erase_if(roots, [](const Object* o) { return o->gone_; });
    if (roots.empty()) return;
    std::vector<Object*> tree;
    const auto collect = [&](auto& self, Object& o) -> void {
        tree.push_back(&o);
        for (Object* child : o.children_) self(self, *child);
    };
    for (Object* root : roots) root->gone_ = true;
    Activation::refresh(roots);
    // Callbacks may still add to the tree.
    for (bool more = true; more;) {
        more = false;
        tree.clear();
        for (Object* root : roots) collect(collect, *root);
        for (Object* o : tree) o->gone_ = true;  // from now on nobody can be moved out of it
        for (Object* o : tree) {
            for (size_t i = 0; i < o->components_.size(); i++) {
                Component& c = *o->components_[i];
                if (!std::exchange(c.created_, false)) continue;
                guarded([&] { c.onDestroyed(); });
                more = true;
            }
        }
    }
    for (Object* root : roots) root->detach();
    treeChanged();
    state().anyGone = true;
    auto& calls = state().calls;
    for (Object* o : tree) {
        o->leaving_ = true;
        for (const auto& c : o->components_) {
            c->stopTasks();
            std::erase_if(calls, [&](const LaterCall& call) { return call.owner == c.get(); });
            c->retire();
        }
        std::erase_if(calls, [&](const LaterCall& call) { return call.owner == o; });
        o->retire();
    }
}

void World::removeDestroyed() {
    // A scene may be loaded in the middle of an expression, and routines may hold one over a wait.
    constexpr size_t kKeptBlanks = 32;
    State& s = state();
    while (s.blanks.size() > kKeptBlanks) {
        const auto old = std::move(s.blanks.front());
        s.blanks.pop_front();
    }
    if (s.nowhere) remove(s.nowhere->children());
    do {
        while (!s.leaving.empty()) remove(std::exchange(s.leaving, {}));
        Tasks::releaseStopped();
        if (!std::exchange(s.anyGone, false)) return;
        // Freed here, after the list is in order again: destructors may make and destroy objects.
        const auto gone = takeOut(s.objects, [](const auto& o) { return o->gone_; });
    } while (!s.leaving.empty());
}

void World::clear() {
    isPlaying = true;
    removeDestroyed();
    State& s = state();
    while (objectCount() > 0) {
        for (const auto& o : s.objects)
            if (!o->parent_) o->destroy();
        removeDestroyed();
    }
    s.firstFrames.clear();
    s.calls.clear();
}
