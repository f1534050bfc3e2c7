// Makes, hides, shows, copies, moves and destroys objects at random, from inside every callback and from tasks.
//   soak [seconds] [seed]
// Built with sanitizers: any use of what is gone ends the program with a report.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/base/log.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/scene.h"
#include "engine/scene/slot.h"

namespace {

std::mt19937 dice;
int below(int n) { return int(dice() % unsigned(n)); }

class Restless : public Component {
    COMPONENT(Restless, Component)
public:
    SLOT(Restless, friendly);
    FIELD(List<Ref<Object>>, known);

protected:
    void onCreated() override { act(); }
    void onEnabled() override { act(); }
    void onFirstFrame() override { act(); }
    void onFrame() override { act(); }
    void onLateFrame() override { act(); }
    void onFixedStep() override { act(); }
    void onDisabled() override { act(); }
    void onDestroyed() override { act(); }

private:
    void act();
    void change(Object& o);
    Routine wander(Ref<Object> other);
};

class RestlessController : public Restless {
    COMPONENT(RestlessController, Restless)
public:
    static constexpr bool kEarly = true, kController = true;
};

DEFINE_COMPONENT(Restless)
DEFINE_COMPONENT(RestlessController)

// Any object that is still there, by following random references.
Ref<Object> someone(const List<Ref<Object>>& known) { return known.empty() ? nullptr : known[size_t(below(known.count()))]; }

Routine Restless::wander(Ref<Object> other) {
    for (int steps = below(20); steps > 0; steps--) {
        switch (below(5)) {
            case 0: co_await Wait::frame(); break;
            case 1: co_await Wait::seconds(below(10) * 0.01); break;
            case 2: co_await Wait::endOfFrame(); break;
            case 3: co_await Wait::until([other] { return !other || below(4) == 0; }); break;
            case 4: co_await wander(other); break;
        }
        act();
        other->turn({0, 0, 1});  // raises an error once the other is gone
    }
}

void Restless::act() {
    if (below(3)) return;
    const Ref<Object> target = below(2) ? Ref<Object>(object()) : someone(known);
    if (target) change(*target);
}

void Restless::change(Object& o) {
    switch (below(16)) {
        case 0: case 1: case 2:
            if (World::objectCount() < 400) {
                Object& made = Object::make("made", below(4) ? &o : nullptr);
                Restless& r = below(8) ? made.add<Restless>() : made.add<RestlessController>();
                r.friendly = this;
                r.known = {object(), o, made};
                known.add(made);
            }
            break;
        case 3: o.active(false); break;
        case 4: case 5: o.active(true); break;
        case 6: o.destroy(); break;
        case 7: o.destroyAfter(below(10) * 0.01); break;
        case 8: if (below(4) == 0) o.destroyNow(); break;
        case 9: if (World::objectCount() < 300) o.copy(below(2) ? &o : nullptr); break;
        case 10: o.parent(someone(known), below(2)); break;
        case 11: enabled(below(2)); break;
        case 12: if (o.isActiveInScene() && Tasks::count() < 500) startTask(wander(o)); break;
        case 13: stopTasks(); break;
        case 14: callLater("act", below(5) * 0.01, [this] { act(); }); break;
        case 15: friendly->enabled(true), o.position({float(below(100)), 0}); break;
    }
}

void buildScene() {
    for (int i = 0; i < 20; i++) Object::make("root").add<Restless>();
}

}  // namespace

int main(int argc, char** argv) {
    const double seconds = argc > 1 ? std::atof(argv[1]) : 3;
    dice.seed(argc > 2 ? unsigned(std::atoi(argv[2])) : 1);
    setLogHandler({});  // dead references are part of the game
    Scene::define("soak", buildScene);
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    long frames = 0;
    for (; std::chrono::steady_clock::now() < end; frames++) {
        if (frames % 200 == 0) Scene::load("soak");
        GameClock::timeScale(below(3) * 0.75f);
        runFrame(below(40) * 0.001);
    }
    World::clear();
    if (World::objectCount() != 0) return std::puts("objects were left behind"), 1;
    std::printf("soak: %ld frames\n", frames);
    return 0;
}
