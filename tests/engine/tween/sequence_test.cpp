#include "engine/tween/sequence.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/object.h"
#include "engine/text/number.h"

namespace {

struct SequenceTest : testing::Test {
    Object& thing = (resetAll(), Object::make("thing"));
    std::string seen;

    std::string places(int frames) {
        std::string all;
        for (int i = 0; i < frames; i++) {
            runFrame(0.25);
            all += toText(thing.position().x) + (thing.scale().x != 1 ? "*" + toText(thing.scale().x) : "") + " ";
        }
        return all;
    }
    Motion to(float x, float seconds) { return Motion::position(thing, {x, 0}, seconds).with(Ease::Linear); }
};

}  // namespace

TEST_F(SequenceTest, PlaysOneAfterTheOtherAndSideBySide) {
    Sequence()
        .append(to(4, 0.5))
        .append(to(0, 0.5))
        .join(Motion::scale(thing, {3, 3, 3}, 0.25).with(Ease::Linear))
        .whenDone([&] { seen += "done "; });
    EXPECT_EQ(places(6), "0 2 4 2*3 0*3 0*3 ");
    EXPECT_EQ(seen, "done ");
}

TEST_F(SequenceTest, StoppingDropsTheEndAndRunsTheStopAction) {
    Sequence s;
    s.whenStopped([&] { seen += "stopped "; });
    s.append(to(4, 1)).whenDone([&] { seen += "done "; });
    EXPECT_EQ(places(3), "0 1 2 ");
    s.stop();
    EXPECT_EQ(places(1), "2 ");
    s.append(to(0, 0)).whenDone([&] { seen += "again "; });
    EXPECT_EQ(thing.position().x, 0) << "at once";
    runFrame(0.25);
    EXPECT_EQ(seen, "stopped again ");

    s.append(to(4, 1).thereAndBack());
    EXPECT_EQ(places(10), "0 1 2 3 4 3 2 1 0 1 ");
    s.rewind();
    EXPECT_EQ(thing.position().x, 0);
    GameClock::timeScale(0);
    EXPECT_EQ(places(3), "0 0 0 ");
    s.ignoreTimeScale();
    EXPECT_EQ(places(1), "1 ");
}

TEST_F(SequenceTest, EndsSilentlyWithItsTarget) {
    const LogCapture log;
    Sequence s;
    s.append(to(4, 1)).whenDone([&] { seen += "done "; });
    places(2);
    thing.destroyNow();
    for (int i = 0; i < 6; i++) runFrame(0.25);
    EXPECT_FALSE(s.isRunning());
    EXPECT_EQ(seen, "");
    EXPECT_TRUE(log.lines.empty());
}
