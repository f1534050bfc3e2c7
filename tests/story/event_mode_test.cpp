/*
 * Plays short scripts on a story page and checks what the player gets to see: lines, taps,
 * automatic play, choices, flags, changes of scene and the end. The fixture opens a fresh page for
 * its test; play() hands it a script and returns once the story is no longer locked, and tap(),
 * read() and secondsUntil() move it on from there. The page and story references turn empty when
 * their object goes, so !page means that the story is over. One test runs in the lobby instead,
 * because it needs a server that refuses.
 */
#include "story/event_mode.h"

#include <gtest/gtest.h>

#include "core/client_config.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "engine/scene/scene.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "story/event_figures.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/road.h"
#include "tests/support/world.h"

namespace {

// Plays scripts on the story's own page.
struct EventModeTest : testing::Test {
    EventModeTest() {
        openTestScreen(960, 540);
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        page = FileManager::OpenUI("prefab", "EventMode", root, true);
        story = page->get<EventMode>();
        // The scripts' <name> is replaced by the name in this profile.
        ClientData::instance->myProfile = New<UserInfo>("Mia", 1, 2, Gender::FEMALE, 1, 1);
    }
    // Until the first line or pause.
    void play(const char* script) {
        // May be called again while an earlier script still stands on the page; the new one takes
        // its place.
        story->ShowCustomEvent(json::read<EventNodes>(script));
        player::waitFor([this] { return !story->IsLock(); });
    }
    // The whole text, even while only a part of it is shown.
    std::string line() const { return story->line->text(); }
    bool isWritten() const { return story->more->active(); }
    void tap() { player::click("tap"); }
    // Completes the line and goes on.
    void read() { tap(), tap(); }
    // The time counts from the call, so call it at the moment the wait begins. If the condition
    // never comes, the test fails but goes on.
    double secondsUntil(const std::function<bool()>& condition) {
        const double from = GameClock::realTime();
        EXPECT_TRUE(player::waitFor(condition));
        return GameClock::realTime() - from;
    }
    const SampleWorld world{"prefab", "bg", "icon"};
    Ref<Object> page;
    Ref<EventMode> story;
};

}  // namespace

TEST_F(EventModeTest, TheFirstTapCompletesALineAndTheNextLeadsOn) {
    play(R"([{"name":"<name>","message":"One long line for <name>."},{"message":"Two."}])");
    EXPECT_EQ(line(), "One long line for Mia.");
    EXPECT_EQ(story->NameLabel->text(), "Mia");
    EXPECT_FALSE(isWritten());
    tap();
    EXPECT_TRUE(isWritten());
    tap();
    EXPECT_EQ(line(), "Two.");
    EXPECT_FALSE(story->namePlate->active());
    read();
    // The two taps that finished the last line also close the page, and this counts as read, not
    // as skipped.
    EXPECT_TRUE(player::waitFor([this] { return !page; }));
    EXPECT_FALSE(EventMode::eventRunning());
    EXPECT_FALSE(EventMode::isEndBySkip());
}

TEST_F(EventModeTest, ColourMarksAreNeverSeenHalfWritten) {
    play(R"([{"message":"[ff0000]ab[-]"}])");
    // The count includes the marks: [ff0000] has 8 characters, so it goes from 0 to 8 at once,
    // then to 9 and 10 with a and b, and to 13 with the three of [-]. A step of 4, say, would put
    // half a mark on the screen.
    std::vector<int> steps;
    for (int last = -1; !isWritten(); player::frames(1))
        if (const int now = story->line->shownCharacters(); now != last) steps.push_back(last = now);
    // The loop stops in the frame that completes the line, before it can note the final count.
    steps.push_back(story->line->shownCharacters());
    EXPECT_EQ(steps, std::vector({0, 8, 9, 10, 13}));
}

TEST_F(EventModeTest, AutomaticPlayLeavesTimeToRead) {
    // Off at first, so that it is the click below that turns it on.
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, false);
    play(R"([{"message":"Short"},{"message":"A line of 25 characters.."},
             {"message":"This one has far more letters than anybody needs to say so."},{"message":"End"}])");
    player::click("autoBtn");
    // The times fit a tenth of a second per character, held between 1 and 3: 5 characters would
    // give 0.5 and get 1, 25 give 2.5, and the long line stops at 3.
    for (const double seconds : {1.0, 2.5, 3.0}) {
        ASSERT_TRUE(player::waitFor([this] { return isWritten(); }));
        EXPECT_NEAR(secondsUntil([this] { return !isWritten(); }), seconds, 0.1) << line();
    }
    player::click("logBtn");
    player::frames(300);
    EXPECT_EQ(line(), "End") << "it waits behind the log";
    EXPECT_TRUE(page);
    player::click("LogPanel/close");
    EXPECT_TRUE(player::waitFor([this] { return !page; }, 5));
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto));
}

TEST_F(EventModeTest, WhoBeginsToTalkStandsOppositeOfTheLastOne) {
    // The faces in the script are cards, so both ids must be in the table.
    CardData::GetInstance()->SetDataInfo(R"([{"id":1},{"id":2}])");
    play(R"([{"faceID":1,"message":"Hey."},{"faceID":2,"message":"Yes?"},{"faceID":2,"message":"What?"},
              {"faceID":1,"message":"Bye."}])");
    std::string sides;
    // Reads on after each look. Card 1 begins on the right, card 2 answers from the left and stays
    // there for its second line, and card 1 is on the right again: the side changes with the
    // speaker, not with the line.
    for (int i = 0; i < 4; i++, read()) sides += story->figures->isLeftTalking() ? "L" : "R";
    EXPECT_EQ(sides, "RLLR");
}

TEST_F(EventModeTest, CommandsRunInOneGoUpToAPause) {
    play(
        R"([{"message":"a"},{"command":"clearBG"},{"command":"wait","duration":2},{"command":"clear"},{"message":"b"}])");
    // Leads from a through clearBG into the wait, which locks the story; clear and b then follow
    // without another tap.
    read();
    EXPECT_TRUE(story->IsLock());
    tap();
    EXPECT_NEAR(secondsUntil([this] { return line() == "b"; }), 2, 0.1) << "taps change nothing";

    const LogCapture log;
    // Here x leads to clearBG and that back to x, with no line or pause between them. Commands
    // that run in one go would never come to an end, so the story has to notice the circle.
    play(R"([{"message":"a"},{"tag":"x","command":"clear"},{"command":"clearBG","to":"x"}])");
    read();
    EXPECT_TRUE(log.contains("lead back to themselves"));
    EXPECT_TRUE(player::waitFor([this] { return !page; })) << "the story ends";
}

// Nobody sees through one thing to what lies behind it.
TEST_F(EventModeTest, TheEndDarkensTheWholePicture) {
    NEEDS_SCREEN(960, 540);
    play(R"([{"name":"Odile","message":"Good night.","background":"glade"}])");
    // Completes the line; the frames after it let the picture settle, so that the fade is what
    // differs between the two pictures.
    tap();
    player::frames(60);
    const Pixels before = takePicture("story_end");
    tap();
    player::frames(30);
    const Pixels later = takePicture("story_end_later");
    // Fetched now, because the story is gone by the time the last check asks for it.
    const Ref<Object> dark = story->EndFadeObject;
    const auto brightness = [](const Pixels& picture, int x, int y) {
        const Color c = colorAt(picture, x, y);
        return c.r + c.g + c.b;
    };
    // About half is left after 30 frames: a spot whose channels add up to 1.2 comes down to some
    // 0.6.
    const float share = brightness(later, 300, 60) / brightness(before, 300, 60);  // on the text's paper
    EXPECT_NEAR(share, 0.5f, 0.1f);
    // These spots must keep the same share as the paper. If parts of the page faded one by one,
    // things behind them could shine through and their share would differ.
    for (const auto& [x, y] : {std::pair(480, 400), {60, 300}, {900, 200}, {790, 145}, {100, 100}})
        EXPECT_NEAR(brightness(later, x, y) / brightness(before, x, y), share, 0.03f) << x << " " << y;
    EXPECT_TRUE(player::waitFor([this] { return !page; }));
    player::frames(30);
    EXPECT_FALSE(dark) << "it goes, too";
}

TEST_F(EventModeTest, AWaitingStoryGoesOnWithItsFlag) {
    play(R"([{"message":"a"},{"command":"waitFlag","param":"seen"},{"message":"b"}])");
    read();
    player::frames(60);
    EXPECT_EQ(line(), "a");
    // From here on no tap is needed: the waiting story looks for the flag by itself.
    ClientData::instance->flags.add("seen");
    player::frames(2);
    EXPECT_EQ(line(), "b");
}

using RefusedFlagTest = RoadTest;
TEST_F(RefusedFlagTest, AStoryGoesOnWithoutAFlagThatTheServerRefuses) {
    launch(), reachStart(), reachLobby();
    server.faults.add("refuse=-1:No.@SetFlag");
    const auto page = FileManager::OpenUI("prefab", "EventMode", *LobbyMode::instance->PageRoot, true);
    const Ref<EventMode> story = page->get<EventMode>();
    story->ShowCustomEvent(json::read<EventNodes>(
        R"([{"command":"setFlag","param":"seen"},{"command":"waitFlag","param":"seen"},{"message":"b"}])"));
    // The client never gets the flag, so waitFlag would hold the story for ever if it did not heed
    // the refusal.
    EXPECT_TRUE(player::waitFor([&] { return story->line->text() == "b"; }));
    EXPECT_FALSE(ClientData::instance->HasFlag("seen"));
}

TEST_F(EventModeTest, AnAnswerForGoodIsAskedForOnceAndLocksTheOthers) {
    const char* const script = R"([{"message":"Well?"},
        {"command":"switch","option":[{"message":"x","pickFlagKey":"fx","to":"x"},{"message":"y","pickFlagKey":"fy","to":"y"}]},
        {"tag":"x","message":"I see x."},{"tag":"y","message":"I see y."}])";
    play(script);
    read();
    EXPECT_EQ(line(), "Well?") << "it stays while one chooses";
    player::frames(3);
    // Answers count from 0, so this is y. No leaves the question open, and only Yes settles it.
    player::click("000001");
    player::click("MsgBox/ButtonNo");
    EXPECT_EQ(line(), "Well?");
    player::click("000001");
    player::click("MsgBox/ButtonYes");
    EXPECT_EQ(line(), "I see y.");

    // Given by hand, as if y had been picked in an earlier run; that shuts out x.
    ClientData::instance->flags.add("fy");
    play(script);
    read();
    player::frames(3);
    player::click("000000");
    EXPECT_EQ(line(), "Well?") << "locked";
    EXPECT_FALSE(story->IsValidOption(0));
    // Automatic play takes the answer that was given before, without asking again.
    player::click("autoBtn");
    EXPECT_TRUE(player::waitFor([this] { return line() == "I see y."; }));
}

TEST_F(EventModeTest, AChoiceOfMixedKindsIsRefused) {
    play(R"([{"message":"Well?"},{"command":"switch","option":[{"message":"x","pickFlagKey":"fx"},{"message":"y"}]}])");
    read();
    const LogCapture log;
    // Index 2 lies beyond the two answers and must be refused as well.
    EXPECT_FALSE(story->IsValidOption(0) || story->IsValidOption(1) || story->IsValidOption(2));
    EXPECT_TRUE(log.contains("Pick Flag had not been set up correctly!"));
}

TEST_F(EventModeTest, AMissingStoryIsOverAtOnce) {
    // Play is a routine that needs frames to run; two are enough to close the page.
    Tasks::start(nullptr, EventMode::Play(page, "none", ""));
    player::frames(2);
    EXPECT_FALSE(page);
    EXPECT_FALSE(EventMode::eventRunning());
}

TEST_F(EventModeTest, AChangeOfSceneEndsTheStory) {
    Scene::define("elsewhere", [] {});
    // The newest scene has the highest index, so one more than this names no scene.
    const int elsewhere = Scene::definedCount() - 1;
    // The word soon is no number and {0} is past the end, so both commands are passed over and b
    // comes. {1} is the real index, and c is never reached.
    play(
        format(R"([{"message":"a"},{"command":"changeScene","message":"soon"},{"command":"changeScene","message":"{0}"},
                    {"message":"b"},{"command":"changeScene","message":"{1}"},{"message":"c"}])",
               elsewhere + 1, elsewhere)
            .c_str());
    // One tap is enough after a line of a single letter.
    tap();
    EXPECT_EQ(line(), "b") << "there are no such scenes";
    tap();
    player::frames(2);
    EXPECT_EQ(Scene::active().name(), "elsewhere");
    EXPECT_FALSE(EventMode::eventRunning());
}
