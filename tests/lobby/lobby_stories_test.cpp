/*
 * Plays stories over the lobby and ends them by taps, by automatic play, by skipping and by a
 * forced new log-in. The fixture brings the game to the lobby first; tell() clears isOver and
 * starts a story, whose callback sets it again. The tests wait on that flag rather than on the
 * window, and ask EventMode afterwards how the story ended.
 */
#include "app/steps.h"
#include "engine/scene/scene.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "story/event_figures.h"
#include "story/event_mode.h"
#include "story/ui_log_panel.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_pop_manager.h"

namespace {

struct LobbyStoriesTest : RoadTest {
    LobbyStoriesTest() { launch(), reachStart(), reachLobby(); }
    void tell(const char* name, const char* outline = "", bool asksToSkip = false) {
        isOver = false;
        LobbyMode::TriggerEvent(name, outline, [this] { isOver = true; }, asksToSkip, -1, -1);
        player::frames(40);
    }
    bool ends() {
        return player::waitFor([this] { return isOver; }, 5);
    }
    bool isOver = false;
};

}  // namespace

// The one with every command.
TEST_F(LobbyStoriesTest, AStoryIsPlayedByTapsToItsEnd) {
    tell("event/pip_1");
    EXPECT_TRUE(player::waitFor([this] { return tapThroughStory(), isOver; }, 60));
    EXPECT_TRUE(ClientData::instance->HasFlag("story_pip_1"));
    EXPECT_FALSE(EventMode::eventRunning());
    EXPECT_FALSE(isShown("EventMode"));
}

// As companions tell it on their page.
TEST_F(LobbyStoriesTest, APartOfAStoryFindsItsStageSet) {
    // tell() passes -1 and -1 for a whole story; here 16 and 17 pick a part, so the effects of
    // what comes before it must be in place without being played.
    LobbyMode::TriggerEvent("event/pip_1", "", [this] { isOver = true; }, false, 16, 17);
    player::frames(40);
    const EventFigures& figures = *Scene::find<EventMode>()->figures;
    EXPECT_FALSE(figures.FaceLeft->object().active() || figures.FaceRight->object().active()) << "those have left";
    EXPECT_FALSE(isShown("lockImg"));
    EXPECT_TRUE(player::waitFor([this] { return tapThroughStory(), isOver; }, 20));
}

TEST_F(LobbyStoriesTest, AutomaticPlayAsksOnlyForAnswers) {
    tell("event/pip_1");
    player::click("autoBtn");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("EventOptionScrollView/000001"); }, 90));
    player::click("logBtn");
    player::frames(30);
    EXPECT_TRUE(isShown("LogPanel"));
    const UILogPanel& log = *Scene::find<EventMode>()->LogPanel;
    const auto rows = log.listView->GetSortObjects();
    ASSERT_GT(rows.count(), 1);
    EXPECT_EQ(rows.back()->get<UILogObject>(), &*log.listView->GetLastObject()) << "the newest line is the last one";
    // The condition never holds, so this lets the whole time limit pass; automatic play must not
    // go on meanwhile.
    player::waitFor([] { return false; }, 10);
    EXPECT_FALSE(isOver) << "it waits behind the log";
    player::click("LogPanel/close");
    EXPECT_TRUE(player::waitFor([this] { return isOver; }, 60));
    EXPECT_FALSE(EventMode::isEndBySkip());
}

TEST_F(LobbyStoriesTest, SkippingAsksAndTellsTheStoryInShort) {
    tell("event/pip_2", "Two lanterns.", true);
    player::key(Key::Escape);
    EXPECT_EQ(message(), "Skip this story?");
    player::click("ButtonYes");
    // The Yes before answers the question, this No inside EventMode declines the outline, and the
    // story must still be running.
    player::click("EventMode/ButtonNo");
    player::frames(60);
    EXPECT_FALSE(isOver) << "one may read on";
    player::click("skipBtn");
    player::click("ButtonYes");
    player::click("EventMode/ButtonYes");
    EXPECT_TRUE(ends());
    EXPECT_TRUE(EventMode::isEndBySkip());

    // asksToSkip is false here, so one tap on skip is enough.
    tell("event/pip_2");
    player::click("skipBtn");
    EXPECT_TRUE(ends()) << "without questions";
    tell("event/none");
    EXPECT_TRUE(ends());
    // It was true after the skipping above, so this ending has to leave it false.
    EXPECT_FALSE(EventMode::isEndBySkip());
}

TEST_F(LobbyStoriesTest, AForcedReLoginEndsItAndTheNextLobbyGreetsAsUsual) {
    tell("event/pip_2");
    EXPECT_TRUE(EventMode::eventRunning());
    // The fault makes an unrelated request fail, and its ok leads to the title while the story
    // still runs; the callback must come even so.
    server.faults.add("error=800@GetShopList");
    ServerAPI::GetShopList(nullptr);
    player::click("ok");
    EXPECT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    player::frames(2);
    EXPECT_FALSE(EventMode::eventRunning());
    EXPECT_TRUE(isOver);

    UIPopManager& popUps = *UIPopManager::GetInstance();
    reachStart(), reachLobby();
    bool isGreeted = false;
    // setupFunc runs only if the queue is not held up by the story that was cut off.
    popUps.EnqueueData({.key = "greeting", .setupFunc = [&](auto) { return isGreeted = true; }});
    popUps.TriggerPOPUI("");
    EXPECT_TRUE(player::waitFor([&] { return isGreeted; }));
}
