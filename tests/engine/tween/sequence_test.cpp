/*
 * Plays sequences of motions on one object and compares what the frames show. Most tests run
 * frames of a quarter of a second and write the position after each into a text, with the scale
 * behind a star where it is not 1, so that a whole run is compared at once. The first frame after
 * a start shows the starting value, and time counts from there.
 */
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
    // The reset comes first, so that the object is made in the emptied engine.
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
    // The second motion starts from 4, where the first one ends. The scale joins the second, so
    // both begin together and the scale is there a frame earlier.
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
    // A motion of zero seconds sets its value within append, before a frame is run. The done of
    // the stopped run never comes.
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

TEST_F(SequenceTest, BlowsEndWhereTheyBeganAndJumpsWhereTheyLead) {
    // Floats cannot hold values such as 100.1 exactly, so adding offsets and taking them away
    // could leave a rounding error. The comparisons at the end demand the very same values.
    const Vec3 place(100.1f, 50.7f, 7), size(0.3f, 1.1f, 1);
    struct Case {
        const char* name;
        Motion motion;
        Vec3 end;
        float reach;  // how far it goes from its way
    };
    // The reach of the punch is the length of (0.5, 0.5), about 0.71.
    for (const Case& c : {Case{"punch", Motion::punchScale(thing, {0.5f, 0.5f}, 1), place, 0.71f},
                          Case{"shake", Motion::shake(thing, 12, 1), place, 12},
                          Case{"jump", Motion::jump(thing, {300, 0}, 80, 1), {300, 0}, 80}}) {
        thing.position(place), thing.scale(size);
        Sequence().append(c.motion);
        float farthest = 0;
        // The first frame shows the start, so frame i belongs to i hundredths of the straight way.
        // What differs from that way is the blow itself. One more frame after the loop makes up
        // for rounding in the summed steps.
        for (int i = 0; i <= 100; i++) {
            runFrame(0.01);
            const Vec3 way = place + (c.end - place) * (float(i) / 100);
            farthest = std::max(farthest, (thing.position() - way).length() + (thing.scale() - size).length());
        }
        runFrame(0.01);
        EXPECT_EQ(thing.position(), c.end) << c.name;
        EXPECT_EQ(thing.scale(), size) << c.name;
        EXPECT_LE(farthest, c.reach + 0.001f) << c.name;
        EXPECT_GE(farthest, c.reach * 0.6f) << c.name;
    }
}

TEST_F(SequenceTest, EndsSilentlyWithItsTarget) {
    const LogCapture log;
    Sequence s;
    s.append(to(4, 1)).whenDone([&] { seen += "done "; });
    places(2);
    // The reference must not be used from here on. Six frames are more than the motion had left,
    // so a late end or a log line would show up.
    thing.destroyNow();
    for (int i = 0; i < 6; i++) runFrame(0.25);
    EXPECT_FALSE(s.isRunning());
    EXPECT_EQ(seen, "");
    EXPECT_TRUE(log.lines.empty());
}

// A change may tell others, such as the handler of a panel that scrolls.
TEST_F(SequenceTest, MayBeChangedByWhatItSetsOff) {
    Sequence s;
    // Gives a motion to 8 that calls atFour from within its own setter, in the frame that reaches
    // 4. The inner function reads when it gets no argument and sets when it gets one.
    const auto toEight = [&](std::function<void()> atFour) {
        const auto place = [atFour](Object& o, auto... to) {
            if constexpr (sizeof...(to) == 0) return o.position();
            (o.position(to), ...);
            if (o.position().x == 4) atFour();
            return o.position();
        };
        return Motion::of(thing, place, Vec3(8, 0), 1).with(Ease::Linear);
    };
    // The stop comes in the middle of a frame: the position is already set to 4, while the joined
    // scale stays at 1.5 and does not get to 2.
    s.append(toEight([&] { s.stop(); })).join(Motion::scale(thing, {3, 3, 3}, 1).with(Ease::Linear));
    EXPECT_EQ(places(4), "0 2*1.5 4*1.5 4*1.5 ");
    thing.scale(1);
    thing.position({});
    // The new motion starts from 4 and shows it once more. The stop drops the end action of the
    // whole run, so done is not noted.
    s.append(toEight([&] { s.stop(), s.append(to(0, 0.5)); })).whenDone([&] { seen += "done "; });
    EXPECT_EQ(places(6), "0 2 4 4 2 0 ");
    s.append(toEight([&] { s.join(Motion::scale(thing, {3, 3, 3}, 0)); }));
    EXPECT_EQ(places(4), "0 2 4*3 6*3 ");
    EXPECT_EQ(seen, "");
}
