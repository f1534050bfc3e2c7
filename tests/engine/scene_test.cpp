/*
 * Builds small trees of objects, runs frames and compares the order in which components are called
 * back. Witnesses write their object's name and a mark for the callback into one shared string,
 * which take() returns and empties, so a comparison covers just what happened since the last one.
 * Further tests deal with references to destroyed objects, delayed calls, loading scenes, places
 * relative to a parent, and slots with nothing in them.
 */
#include "engine/scene/scene.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/slot.h"

namespace {

std::string seen;

// Notes each callback with its object's name.
class Witness : public Component {
    COMPONENT(Witness, Component)
public:
    // Run after the note is written, so whatever they cause stands behind it in the text. Empty
    // ones are skipped.
    std::function<void()> whenCreated, whenEnabled, whenDestroyed;
    int number = 0;
    void note(const char* what) { seen += object().name() + what + " "; }

protected:
    void onCreated() override { note("+"), whenCreated ? whenCreated() : void(); }
    void onEnabled() override { note(":on"), whenEnabled ? whenEnabled() : void(); }
    void onFirstFrame() override { note(":1st"); }
    void onDisabled() override { note(":off"); }
    void onDestroyed() override { note("-"), whenDestroyed ? whenDestroyed() : void(); }
};
DEFINE_COMPONENT(Witness)

class Controller : public Witness {
    COMPONENT(Controller, Witness)
public:
    // Objects with such a component are created and enabled before their siblings and parent; the
    // first frame and the hiding keep to the order of the tree.
    static constexpr bool kController = true;
    void onFrame() override { seen += "frame "; }
};
DEFINE_COMPONENT(Controller)

struct SceneTest : testing::Test {
    void SetUp() override { resetAll(), seen.clear(); }
    static std::string take() { return std::exchange(seen, ""); }
};

// Hidden before anything is added, so the callbacks of its components wait until the test shows
// it.
Object& hidden(const char* name) {
    Object& o = Object::make(name);
    o.active(false);
    return o;
}

}  // namespace

TEST_F(SceneTest, ActivatingRunsAllCreatedThenAllEnabledInsideTheCall) {
    Object& root = hidden("a");
    root.add<Witness>();
    Object::make("b", root).add<Witness>();
    Object::make("c", root).add<Controller>();
    EXPECT_EQ(take(), "");
    root.active(true);
    // The controller goes first although it was added last. Nobody is enabled before all are
    // created, so onEnabled may rely on the others.
    EXPECT_EQ(take(), "c+ a+ b+ c:on a:on b:on ");
    runFrame(0.01);
    EXPECT_EQ(take(), "a:1st b:1st c:1st frame ");
    root.active(false), root.active(true);
    // Showing it again repeats neither the creation nor the first frame.
    EXPECT_EQ(take(), "a:off b:off c:off c:on a:on b:on ");
    root.child("b")->get<Witness>()->enabled(false);
    // The second call changes nothing and must not report again.
    root.child("b")->get<Witness>()->enabled(false);
    EXPECT_EQ(take(), "b:off ");
}

TEST_F(SceneTest, CallbacksMayHideTheirOwnObject) {
    Object& root = hidden("a");
    Witness& a = root.add<Witness>();
    Object& child = Object::make("b", root);
    child.add<Witness>().whenCreated = [&] { child.active(false); };
    Object::make("c", root).add<Witness>();
    root.active(true);
    // The object that hid itself while being created does not stop its sibling from being created,
    // but is itself not enabled.
    EXPECT_EQ(take(), "a+ b+ c+ a:on c:on ");
    root.active(false), take();
    a.whenEnabled = [&] { root.active(false); };
    root.active(true);
    // Hiding the root from the first onEnabled reports a:off within the call, and c, whose turn
    // had not come, hears nothing.
    EXPECT_EQ(take(), "a:on a:off ");
}

TEST_F(SceneTest, DestroyingTakesEffectInTheFrameAndLeavesNoReference) {
    Object& root = Object::make("a");
    const Ref<Witness> a = root.add<Witness>();
    const Ref<Object> child = Object::make("b", root);
    child->add<Witness>().whenDestroyed = [&] {
        // The parent has had its onDestroyed by now, yet can still be reached. The object made
        // below it here must vanish along with it, without a callback.
        EXPECT_TRUE(a);
        Object::make("late", root).add<Witness>();
    };
    root.destroy();
    // destroy() only marks the object; it lives on until the frame, which still gives it its first
    // frame before the end.
    EXPECT_TRUE(a && root.isLeaving());
    take();
    runFrame(0.01);
    EXPECT_EQ(take(), "a:1st b:1st a:off b:off a- b- ");
    EXPECT_FALSE(a || child);
    // A reference to something dead raises instead of reaching into freed memory.
    EXPECT_THROW(a->number++, GameError);
    EXPECT_EQ(World::objectCount(), 0);

    const Ref<Object> now = Object::make("n");
    now->destroyNow();
    EXPECT_FALSE(now);
    Object::make("soon").destroyAfter(0.5);
    runFrame(0.3);
    EXPECT_EQ(World::objectCount(), 1);
    runFrame(0.3);
    EXPECT_EQ(World::objectCount(), 0);
}

TEST_F(SceneTest, WhatIsDestroyedTogetherCanStillSpeakToEachOther) {
    Object& a = Object::make("a");
    Object& b = Object::make("b");
    const Ref<Witness> first = a.add<Witness>(), second = b.add<Witness>();
    second->whenDestroyed = [&] { first->note("!"); };
    a.destroy(), b.destroy();
    take();
    runFrame(0.01);
    // The last note comes from a component whose own onDestroyed is over: what goes in one frame
    // is told first and removed afterwards.
    EXPECT_EQ(take(), "a:1st b:1st a:off b:off a- b- a! ");
}

TEST_F(SceneTest, DelayedCallsComeInTheOrderOfTheirTimes) {
    // Its object stays hidden throughout, so delayed calls do not depend on being shown, and no
    // callback mixes into the text.
    Witness& w = hidden("a").add<Witness>();
    w.callLater("late", 0.5, [] { seen += "late "; });
    w.callLater("soon", 0.1, [] { seen += "soon "; });
    w.callLater("never", 0.2, [] { seen += "never "; });
    w.callLater("again", 0, [&] {
        seen += "again ";
        // Asked for from within the call of the same name, with no delay: it has to wait for the
        // next frame, or it would go round for ever.
        w.callLater("again", 0, [] { seen += "once more "; });
    });
    w.cancelCall("never");
    runFrame(0.01);
    EXPECT_EQ(take(), "again ");
    GameClock::timeScale(3);
    // At three times the speed this frame brings the clock to 0.61 seconds. All three calls are
    // due at once and run by their times, not in the order they were asked for.
    runFrame(0.2);
    EXPECT_EQ(take(), "once more soon late ");
}

TEST_F(SceneTest, SingleLoadEndsTheOpenScenesBeforeTheNewOneStarts) {
    const auto build = [](const char* name) { return [name] { Object::make(name).add<Witness>(); }; };
    Scene::define("one", build("1"));
    Scene::define("two", build("2"));
    Scene::loaded.add([](Ref<Scene> s, Scene::Mode) { seen += "loaded:" + s->name() + " "; });
    Scene::activeChanged.add([](std::string from, std::string to) { seen += from + ">" + to + " "; });
    Object& survivor = Object::make("s");
    survivor.add<Witness>();
    // Its witness is missing from the texts below because loading does not end it.
    survivor.surviveScenes();
    Scene::load("one");
    runFrame(0.01), take();

    GameClock::timeScale(0);
    const Ref<Scene> two = Scene::load("two");
    // load() returns the scene at once, but its objects are built in the next frame.
    EXPECT_FALSE(two->isLoaded());
    runFrame(0.01);
    EXPECT_EQ(take(), "1:off 1- 2+ 2:on loaded:two one>two 2:1st ") << "set up before anybody can touch it";
    EXPECT_TRUE(two->isLoaded());
    // A single load sets the time scale back, so a game stopped at 0 does not stay stopped in the
    // new scene.
    EXPECT_EQ(GameClock::timeScale(), 1);

    const Ref<Scene> added = Scene::load("one", Scene::Mode::Additive);
    runFrame(0.01);
    EXPECT_EQ(take(), "1+ 1:on loaded:one 1:1st ");
    // Adding a scene does not change the active one, which is where new objects go.
    EXPECT_EQ(Object::make("new").scene(), two.get());
    added->unload();
    runFrame(0.01);
    EXPECT_EQ(take(), "1:off 1- ");
    const LogCapture log;
    // An unknown name gives an empty reference and does not raise.
    EXPECT_FALSE(Scene::load("none"));
}

TEST_F(SceneTest, PlacesFollowTheirParents) {
    Object& a = Object::make("a");
    Object& b = Object::make("b", a);
    b.position({10, 0, 5});
    a.position({100, 0}), a.angles({0, 0, 90}), a.scale(2);
    // The child's (10, 0) is doubled to (20, 0), turned to (0, 20) and moved to (100, 20).
    EXPECT_NEAR(b.worldPosition().x, 100, 1e-4);
    EXPECT_NEAR(b.worldPosition().y, 20, 1e-4);
    const uint32_t before = b.placeVersion();
    a.position({0, 0});
    // The version changes with the parent's place too, so whoever remembers a result can tell that
    // it is stale.
    EXPECT_NE(b.placeVersion(), before);
    // Leaving the parent keeps the place in the world: what came from the parent becomes the
    // child's own position, angles and scale.
    b.parent(nullptr);
    EXPECT_NEAR(b.position().y, 20, 1e-4);
    EXPECT_NEAR(b.scale().x, 2, 1e-4);
    EXPECT_NEAR(b.angles().z, 90, 1e-3);
    EXPECT_THROW(a.parent(a), GameError);
}

TEST_F(SceneTest, WhatRunsOnAnEmptySlotMayCallManyOthers) {
    const Slot<Witness> page, part;
    Witness& first = *page;
    first.number = 5;
    // If the empty slots shared one Witness, or a few taken in turn, the first would read 7
    // afterwards.
    for (int i = 0; i < 100; i++) part->number = 7;
    EXPECT_EQ(first.number, 5);
}

TEST_F(SceneTest, AnEmptySlotSwallowsCallsAndADeadOneRaises) {
    Slot<Witness> slot;
    slot->number = 5;
    // The write went into a Witness that is not kept for the next access.
    EXPECT_EQ(slot->number, 0);
    slot->object().active(false);
    slot->startTask({});
    Object& o = Object::make("o");
    slot = &o.add<Witness>();
    slot->number = 5;
    EXPECT_EQ(slot->number, 5);
    o.destroyNow();
    // A slot whose component has died is not the same as an empty one: it raises, so the mistake
    // is noticed.
    EXPECT_THROW(slot->number++, GameError);
}
