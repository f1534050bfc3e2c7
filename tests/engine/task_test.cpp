/*
 * Runs routines and compares the order of their steps with the frames. Routines add a letter to
 * one shared string and frames() adds a dot after each frame, so "abc..d" tells in which frame
 * something happened. The tests cover the kinds of waiting, errors, routines that end with their
 * object, and routines stepped by hand instead of by Tasks.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/scene.h"
#include "engine/tween/tween_place.h"

namespace {

std::string seen;

Routine note(char c) {
    seen += c;
    co_return;
}

Routine steps() {
    seen += 'a';
    co_await note('b');  // costs no frame
    co_await Wait::frame();
    seen += 'c';
    co_await Wait::frames(2);
    seen += 'd';
}

Routine forever(char c) {
    for (;;) {
        seen += c;
        co_await Wait::frame();
    }
}

Routine afterEnd() {
    co_await Wait::endOfFrame();
    seen += 'e';
    co_await Wait::endOfFrame();
    seen += 'f';
    co_await Wait::frame();
    seen += 'g';
}

Routine fails() {
    co_await Wait::frame();
    throw GameError("broken");
}

Routine catches() {
    try {
        co_await fails();
    } catch (const GameError&) {
        seen += '!';
    }
}

Routine waitsFor(Task other) {
    co_await other;
    seen += 'w';
}

Routine whileOpen(std::shared_ptr<int> count) {
    // Counts down on each question. Starting with 2, it is still true the first time and false the
    // second.
    co_await Wait::whilst([count] { return --*count > 0; });
    seen += 'u';
}

class Owner : public Component {
    COMPONENT(Owner, Component)
public:
    int rounds = 0;
    Routine count() {
        for (;; rounds++) co_await Wait::frame();
    }
    Routine waitForRounds() {
        // Never comes true, as rounds only grows: the routine can end only together with its
        // owner.
        co_await Wait::until([this] { return rounds < 0; });
    }
};
DEFINE_COMPONENT(Owner)

struct TaskTest : testing::Test {
    void SetUp() override { resetAll(), seen.clear(); }
    static void frames(int n) {
        for (int i = 0; i < n; i++) runFrame(1 / 60.0), seen += '.';
    }
};

}  // namespace

TEST_F(TaskTest, FirstStepRunsInsideTheCallAndWaitsAreExact) {
    Tasks::start(nullptr, steps());
    EXPECT_EQ(seen, "ab");
    frames(4);
    // The first frame gives c, the wait for two frames gives d in the third, and the fourth finds
    // nothing left.
    EXPECT_EQ(seen, "abc..d..");
    EXPECT_EQ(Tasks::count(), 0);
}

TEST_F(TaskTest, ResumeInTheOrderOfStarting) {
    const Task a = Tasks::start(nullptr, forever('1'));
    Tasks::start(nullptr, forever('2'));
    frames(1);
    // Stops the first of the two; the second keeps running and its turn is not skipped.
    a.stop();
    frames(1);
    EXPECT_EQ(seen, "1212.2.");
}

TEST_F(TaskTest, EndOfFrameComesOnceAFrame) {
    Tasks::start(nullptr, afterEnd());
    frames(3);
    // The second wait for the end of a frame must not be met by the same end, or e and f would
    // share a frame.
    EXPECT_EQ(seen, "e.f.g.");
}

TEST_F(TaskTest, SecondsFollowTheTimeScaleAndRealSecondsDoNot) {
    const auto game = Tasks::start(nullptr, []() -> Routine { co_await Wait::seconds(0.1); }());
    const auto real = Tasks::start(nullptr, []() -> Routine { co_await Wait::realSeconds(0.1); }());
    GameClock::timeScale(0);
    // Six frames are 0.1 real seconds, while the game's clock stands still.
    frames(6);
    EXPECT_TRUE(game.isRunning());
    EXPECT_FALSE(real.isRunning());
    GameClock::timeScale(2);
    // Two frames at double speed make 0.067 game seconds, still short of 0.1; the third reaches
    // it.
    frames(2);
    EXPECT_TRUE(game.isRunning());
    frames(1);
    EXPECT_FALSE(game.isRunning());
    Tasks::start(nullptr, []() -> Routine { co_await Wait::seconds(0); }());
    // Waiting for 0 seconds does not go on inside the call: the task is still there afterwards.
    EXPECT_EQ(Tasks::count(), 1);
}

TEST_F(TaskTest, ErrorsReachTheWaitingRoutineOrTheLog) {
    const LogCapture log;
    Tasks::start(nullptr, catches());
    Tasks::start(nullptr, fails());
    frames(1);
    EXPECT_EQ(seen, "!.");
    // The one line comes from the routine nobody waited for. The other's error was caught by the
    // routine awaiting it.
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.contains("broken"));
}

TEST_F(TaskTest, WaitsForTasksAndConditions) {
    Tasks::start(nullptr, waitsFor(Tasks::start(nullptr, steps())));
    Tasks::start(nullptr, whileOpen(std::make_shared<int>(2)));
    frames(4);
    // The condition is first asked in the next frame, so u comes in the second. The waiting
    // routine goes on in the same frame in which the awaited one ends, directly after d.
    EXPECT_EQ(seen, "abc.u.dw..");
}

TEST_F(TaskTest, EndsWhenItsObjectIsHiddenOrDestroyed) {
    Object& o = Object::make("owner");
    Owner& owner = o.add<Owner>();
    owner.startTask(owner.count());
    // Disabling the component does not end its tasks, but hiding the object does, and showing it
    // again does not bring them back.
    owner.enabled(false);
    frames(2);
    EXPECT_EQ(owner.rounds, 2);
    o.active(false);
    o.active(true);
    frames(1);
    EXPECT_EQ(owner.rounds, 2);

    // Routines of its own that somebody else runs end with it, too, before they touch the dead object.
    const LogCapture log;
    // Started without an owner, so only the routine itself ties it to the component.
    Tasks::start(nullptr, owner.count());
    Tasks::start(nullptr, waitsFor(Tasks::start(nullptr, owner.waitForRounds())));
    o.destroy();
    frames(3);
    EXPECT_EQ(Tasks::count(), 0);
    EXPECT_TRUE(log.lines.empty());
    // The task that waits is not the owner's: it outlives the owner and goes on once the awaited
    // one has ended.
    EXPECT_EQ(seen.substr(seen.find('w')), "w..");
}

TEST_F(TaskTest, WaitsForAnimationsEvenIfTheyAreDestroyed) {
    Object& o = Object::make("moving");
    // The object is a parameter and not captured, because the lambda is gone after this statement
    // while the routine keeps its own copy of its parameters.
    Tasks::start(nullptr, [](Ref<Object> o) -> Routine {
        co_await TweenScale::Begin(*o, 0.05f, {2, 2, 2});
        seen += o->scale().x == 2 ? 'm' : '?';
        // Still far from done when the object is destroyed, so g appears only if the end of the
        // object also ends the wait.
        co_await TweenScale::Begin(*o, 5, {1, 1, 1});
        seen += 'g';
    }(o));
    frames(10);
    EXPECT_EQ(seen.find('?'), std::string::npos);
    EXPECT_NE(seen.find('m'), std::string::npos);
    o.destroy();
    frames(2);
    EXPECT_NE(seen.find('g'), std::string::npos);
}

TEST_F(TaskTest, HandSteppedRoutinesApplyOnlyTheWaitsPassedOn) {
    // Nothing runs until the first step.
    Routine r = steps();
    EXPECT_TRUE(r.step());
    // Awaiting note() passed on no wait, so the first one to surface is the single frame.
    EXPECT_EQ(r.wait().time, 1);
    EXPECT_TRUE(r.step());
    // The wait for two frames is not applied: whoever steps by hand decides when to go on. False
    // says that the routine has ended.
    EXPECT_FALSE(r.step());
    EXPECT_TRUE(r.ended());
    EXPECT_EQ(seen, "abcd");
}

TEST_F(TaskTest, ARoutineSteppedByHandCanStillBeAwaited) {
    Tasks::start(nullptr, []() -> Routine {
        Routine ended = note('x'), begun = steps();
        ended.step(), begun.step();
        // Already over, so awaiting it goes on at once without running it again.
        co_await std::move(ended);
        co_await std::move(begun);
        seen += '!';
    }());
    // The begun routine goes on from where it stood: its pending wait for a frame is not made up
    // for, so c comes inside the call. Its next wait, of two frames, counts as usual.
    EXPECT_EQ(seen, "xabc");
    frames(3);
    EXPECT_EQ(seen, "xabc.d!..");
}
