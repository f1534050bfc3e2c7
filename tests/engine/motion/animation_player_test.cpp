/*
 * Plays small clips on a little tree of objects and compares where the moved child stands after
 * each frame, and which events were called. The player sits on "house", and its curves reach
 * "door/left" by path, while events call operations of the Stage on the same object. The fixture
 * registers two clips: "slide" goes from 0 to 8 in a second and speaks at its start, "back" holds
 * -8. Clips are written as JSON with single quotes.
 */
#include "engine/motion/animation_player.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/handlers.h"
#include "engine/text/number.h"

namespace {

class Stage : public Component {
    COMPONENT(Stage, Component)
public:
    OPERATION(Say)
    OPERATION(Leave)
    OPERATION(Again)
    void Say(Text word) { said += word + " "; }
    void Leave() { object().active(false); }
    // Starts another clip from inside an event, while the player is still busy with the one that
    // called.
    void Again() { object().get<AnimationPlayer>()->play("slide"); }
    std::string said;
};
DEFINE_COMPONENT(Stage)

struct AnimationPlayerTest : testing::Test {
    AnimationPlayerTest() {
        add("slide", "'curves':{'door/left.x':[[0,0],[1,8]]},'events':[{'at':0,'name':'Stage.Say','text':'creak'}]");
        add("back", "'curves':{'door/left.x':[[0,-8]]}");
    }
    void add(const char* name, const std::string& content) {
        player.add(AnimationClip::parse("{" + content + "}", name), name);
    }
    // Runs the frames and lists the child's x after each, so a test reads as a row of places.
    std::string places(int frames, double seconds = 0.25) {
        std::string all;
        for (int i = 0; i < frames; i++) runFrame(seconds), all += toText(left.position().x, "0.#") + " ";
        return all;
    }
    // The members are made in this order: the world is emptied first, then come the objects, and
    // the player exists before the constructor adds clips to it.
    Object& object = (resetAll(), Object::make("house"));
    Object& left = Object::make("left", Object::make("door", object));
    Stage& stage = object.add<Stage>();
    AnimationPlayer& player = object.add<AnimationPlayer>();
};

}  // namespace

TEST_F(AnimationPlayerTest, MovesWhatIsBelowItInGameTime) {
    // A frame of 0.25 seconds now counts as 0.5 of the clip: x is 4, then 8, and stays there once
    // the clip has ended.
    GameClock::timeScale(2);
    player.play("slide");
    EXPECT_EQ(places(3), "4 8 8 ");
    EXPECT_FALSE(player.isPlaying());
    EXPECT_EQ(stage.said, "creak ");
    player.play("nothing");
    EXPECT_FALSE(player.isPlaying());
    // Posing shows the clip's beginning at once, without playing it or calling its event.
    player.pose(*player.find("slide"));
    EXPECT_EQ(left.position().x, 0);
    player.play("slide", 0.5f);
    EXPECT_EQ(left.position().x, 4);
    player.stop();
    EXPECT_EQ(places(1), "4 ");
    EXPECT_EQ(stage.said, "creak ") << "a jump leaves out what lies before";
}

TEST_F(AnimationPlayerTest, BlendsAndQueues) {
    left.position({8, 0});
    player.crossFade("back", 0.5f);
    player.queue("slide", 0);
    // The fade covers half its way from 8 to -8 in the first frame, which gives 0. The queued clip
    // starts a second after the fade began. Its keys are eased: a quarter of the way in, 3t²-2t³
    // is 0.156, times 8 is 1.25, shown as 1.2.
    EXPECT_EQ(places(7), "0 -8 -8 0 1.2 4 6.8 ");
}

TEST_F(AnimationPlayerTest, WhatIsAskedForWhileHiddenBeginsWhenShown) {
    object.active(false);
    player.play("back");
    player.play("slide", 0.5f);
    player.queue("back", 0);
    EXPECT_EQ(places(1), "0 ");
    object.active(true);
    // The later play replaced the earlier one and kept its start of 0.5. The first shown frame
    // therefore reaches 0.75 seconds, or 6.8, and the queued clip follows at 1.
    EXPECT_EQ(places(3), "6.8 -8 -8 ");
}

TEST_F(AnimationPlayerTest, EventsMayHideTheObjectOrStartAnotherClip) {
    add("loop", "'seconds':0.5,'loops':true,'events':[{'at':0.1,'name':'Stage.Say','text':'tick'}]");
    player.play("loop");
    // These reach 0.9 seconds and pass the event twice, at 0.1 and, in the second round, at 0.6.
    runFrame(0.3), runFrame(0.3), runFrame(0.3);
    EXPECT_EQ(stage.said, "tick tick ");

    // Both events are due at the same time, but the first hides the object, so the second must not
    // be called.
    add("leaving", "'events':[{'at':0.1,'name':'Stage.Leave'},{'at':0.1,'name':'Stage.Say','text':'never'}]");
    player.play("leaving");
    runFrame(0.2);
    EXPECT_FALSE(player.isPlaying());
    object.active(true);
    add("again", "'seconds':0.1,'events':[{'at':0.1,'name':'Stage.Again'}]");
    player.play("again");
    runFrame(0.2);
    // The clip ends in the very frame in which its event starts "slide"; that ending must not stop
    // the new clip. The first event of "slide" has not been called yet, so nothing is added to
    // what was said.
    EXPECT_TRUE(player.isPlaying());
    EXPECT_EQ(stage.said, "tick tick ");

    const LogCapture log;
    add("wrong", "'events':[{'at':0,'name':'Stage.Sai'}]");
    player.play("wrong");
    runFrame(0.1);
    EXPECT_TRUE(log.contains("Stage has no operation \"Sai\"; did you mean \"Say\"?"));
}

TEST_F(AnimationPlayerTest, ClipsWithMistakesSayWhich) {
    const std::pair<const char*, const char*> cases[] = {
        {"'curves':{'left.size':[[0,1]]}", "a clip cannot change \"left.size\""},
        {"'curves':{'x':[[0,1],[2]]}", "the keys of \"x\" are not [seconds, value]"},
        {"'seconds':0", "a clip must last longer than 0 seconds"},
    };
    for (const auto& [content, message] : cases) {
        try {
            add("broken", content);
            // Reached only if the faulty clip was accepted; the message then shows its content.
            ADD_FAILURE() << content;
        } catch (const FormatError& e) {
            EXPECT_STREQ(e.what(), message);
        }
    }
}
