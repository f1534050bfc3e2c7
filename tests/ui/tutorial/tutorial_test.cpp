/*
 * Plays tutorials in the lobby and checks their text, their waits, the light that points at a
 * control, and how they end. Some tests open a tutorial of the program; others hand a script of
 * their own to play(), which starts a tutorial of one step and returns that step. Taps on
 * "tapArea" move the text on, while SendEvent or a click on the awaited control ends a wait. The
 * last tests cover help pages and hints, which remember what the player has seen.
 */
#include "engine/records/json.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/running_tutorial.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_anchor.h"
#include "ui/tutorial/tutorial_page_trigger.h"
#include "ui/tutorial/tutorial_step.h"
#include "ui/tutorial/tutorial_system.h"
#include "ui/tutorial/vc_tutorial.h"

namespace {

struct TutorialTest : RoadTest {
    TutorialTest() {
        launch(), reachStart(), reachLobby();
        player::frames(180);
    }
    // A tutorial of one step that plays these nodes.
    TutorialStep& play(const char* script) {
        // The guide has no EventName, so the nodes come from the script that is handed over below.
        const char* const page = "<tutorial Step='only'><guide name='only'/></tutorial>";
        Template::parse(page, "page")->make(LobbyMode::instance->PageRoot);
        player::frames(2);
        TutorialStep& step = *TutorialSystem::GetInstance()->object().getInChildren<TutorialStep>();
        step.ShowCustomEvent(json::read<List<Shared<TutorialStep::EventNode>>>(script));
        player::frames(40);
        return step;
    }
    // Looks for the text in active steps only. It is polled while tutorials end, so a system that
    // is gone counts as saying nothing.
    static bool says(std::string_view text) {
        const Ref<TutorialSystem> tutorial = TutorialSystem::GetInstance();
        bool found = false;
        if (tutorial)
            tutorial->object().eachInChildren<TutorialStep>([&](const TutorialStep& step) {
                found |= step.object().active() && step.TextLabel->text().find(text) != std::string::npos;
            });
        return found;
    }
    // Needs a running tutorial. A y above 10000 means that the light is parked far off the screen
    // and points at nothing.
    static Vec3 light() {
        return TutorialSystem::GetInstance()->object().getInChildren<TutorialAnchor>()->object().worldPosition();
    }
};

}  // namespace

TEST_F(TutorialTest, LeadsByTheHandAndLetsGoAgain) {
    LobbyMode::OpenUI("lobbyui", "Tutorial_Gacha", true, false);
    ASSERT_TRUE(player::waitFor([] { return says("Player"); })) << "it knows the player's name";
    // The first tap completes a line that is still being written, the second goes on to the next.
    player::click("tapArea"), player::click("tapArea");
    ASSERT_TRUE(player::waitFor([] { return says("Tap the ferry"); }));
    player::frames(30);
    const auto ferry = UIButton::eventButtons.find([](const Ref<UIButton>& b) { return b->buttonID == "Ferry"; });
    EXPECT_NEAR(light().x, ferry->object().worldPosition().x, 1);
    // The light is on the ferry now, so neither the tap on the news nor the Escape key may get
    // through.
    player::click("news");
    player::key(Key::Escape);
    EXPECT_FALSE(isShown("OshirasePanel")) << "only what the light is on can be tapped";
    const auto& hint = TutorialSystem::GetInstance()->Caption->getInChildren<UIPanel>();
    for (const auto& mistake : {std::function([] { player::click("news"); }), {[] { player::key(Key::Escape); }}}) {
        // The hint must have faded out before each mistake; otherwise an alpha of 1 could be left
        // from the one before.
        EXPECT_TRUE(player::waitFor([&] { return hint->alpha() == 0; }));
        mistake();
        EXPECT_EQ(hint->alpha(), 1) << "each time";
    }
    UIPopUp_::Open("", "No connection", nullptr);
    player::click("ButtonOK");
    EXPECT_EQ(message(), "") << "a message can always be answered";
    player::click("ferry");
    ASSERT_TRUE(player::waitFor([] { return says("Light the lantern"); }));
    // A message may or may not lie over the tutorial here, and it would have to be answered before
    // the taps below.
    if (!message().empty()) player::click("ButtonOK");
    for (int i = 0; i < 4; i++) player::click("tapArea"), player::frames(10);
    ASSERT_TRUE(player::waitFor([] { return !TutorialSystem::InTutorial(); }));
    // With the tutorial over, the same key and the same button must work again.
    player::key(Key::Escape);
    player::click("news");
    EXPECT_TRUE(player::waitFor([] { return isShown("ScrollView"); }));
}

TEST_F(TutorialTest, TheFirstGuideTeachesWhoeverIsThere) {
    // Takes away companion 1001, so the guide has to point at another one.
    ClientData::instance->myCards.removeIf([](const auto& card) { return card->id == 1001; });
    LobbyMode::OpenUI("lobbyui", "Tutorial_1", true, false);
    // Taps on through the text until the script waits for this event. The id is compared as the
    // script writes it, with %slot% still in it.
    const auto waitsFor = [](const char* event) {
        return player::waitFor([event] {
            player::tryClick("tapArea");
            return TutorialSystem::GetCurrentWaittingEventID() == event;
        });
    };
    ASSERT_TRUE(waitsFor("Companions"));
    player::click("companions");
    ASSERT_TRUE(waitsFor("100%slot%"));
    player::frames(60);
    ASSERT_LT(light().y, 10000) << "the light is on nobody";
    // "1000" fits the awaited "100%slot%", with 0 in the place of %slot%.
    player::click("1000");
    EXPECT_TRUE(waitsFor("UpgradeCard"));
}

TEST_F(TutorialTest, WritesLinesAndTapsFinishThem) {
    TutorialStep& step = play(R"([{"name": "Odile", "message": "Read [FF0000]this[-], <name>"}, {"message": "Two"}])");
    // The line is still being written: some characters are shown, and -1 will stand for all of
    // them.
    const int shown = step.TextLabel->shownCharacters();
    EXPECT_GT(shown, 0);
    EXPECT_FALSE(isShown("more"));
    player::click("tapArea");
    EXPECT_EQ(step.TextLabel->shownCharacters(), -1);
    player::frames(2);
    EXPECT_TRUE(isShown("more")) << "the next tap goes on";
    EXPECT_TRUE(step.NameLabel->object().isActiveInScene());
    player::click("tapArea");
    EXPECT_EQ(step.TextLabel->text(), "Two");
    // The second node has no name, so the label with "Odile" has to go.
    EXPECT_FALSE(step.NameLabel->object().isActiveInScene());
    player::click("skip");
    player::frames(2);
    EXPECT_FALSE(TutorialSystem::InTutorial());
}

TEST_F(TutorialTest, WaitsForEventsAndTimes) {
    // An unknown command and a time that is no number must not hold the script up; only the 2
    // seconds do.
    TutorialStep& step = play(R"([{"command": "nonsense"}, {"command": "waitSec", "param": "soon"},
        {"command": "waitSec", "param": "2"}, {"message": "Later"}, {"command": "wait", "param": "OpenTask"}])");
    player::click("tapArea"), player::frames(30);
    EXPECT_EQ(step.TextLabel->text(), "") << "a tap saves no time";
    ASSERT_TRUE(player::waitFor([&] { return step.TextLabel->text() == "Later"; }, 3));
    // One tap completes "Later" and one goes on to the wait.
    player::click("tapArea"), player::click("tapArea");
    // Event names are compared with their case, so this one must not end the wait.
    TutorialSystem::SendEvent("opentask");
    player::frames(60);
    EXPECT_TRUE(TutorialSystem::InTutorial()) << "a wait at the end waits too";
    TutorialSystem::SendEvent("OpenTask");
    EXPECT_TRUE(player::waitFor([] { return !TutorialSystem::InTutorial(); }, 2));
}

TEST_F(TutorialTest, TheLightFollowsAControlThatMoves) {
    TutorialStep& step = play(R"([{"command": "on", "param": "pointer", "pointTo": "Row_%slot%"},
        {"command": "wait", "param": "Row_%slot%"}])");
    EXPECT_GT(light().y, 10000) << "nothing of that name is there";
    // Makes a control that the light can find: buttonID has to be set before RegisterID() enters
    // the button.
    const auto row = [](const char* id) -> UIButton& {
        Object& o = Object::make(id, LobbyMode::instance->PageRoot);
        o.add<UIWidget>();
        UIButton& button = o.add<UIButton>();
        button.buttonID = id;
        button.RegisterID();
        return button;
    };
    UIButton &first = row("Row_1"), &second = row("Row_2");
    first.object().position({300, 200}), second.object().position({300, -200});
    player::frames(30);
    // Both rows fit "Row_%slot%"; the light takes the first one and stays with it while it fits.
    EXPECT_NEAR(light().y, 200, 1);
    EXPECT_LT(step.dialogue->object().position().y, 0) << "the text keeps clear";
    first.object().position({300, 260});
    // A single frame must be enough for the light to follow.
    player::frames(1);
    EXPECT_NEAR(light().y, 260, 1);
    first.object().position({-300, 2});
    first.object().get<UIWidget>()->size(386, 468);
    player::frames(30);
    const float text = step.dialogue->object().position().y;
    // The row reaches down to 2 - 234 = -232, and the text reaches 120 up and down from its
    // middle. So the middle must lie below -352 and, to stay above the screen's edge at -540,
    // above -420.
    EXPECT_LT(text + 120, 2 - 234) << "the text keeps clear of large ones, too";
    EXPECT_GT(text - 120, -540) << "and stays on the screen";
    // "Row3" lacks the underscore and no longer fits the pattern. The id changes without a new
    // RegisterID(), so the light has to compare it again and move on to Row_2.
    first.buttonID = "Row3";  // the list has scrolled and uses it for another one
    player::frames(30);
    EXPECT_NEAR(light().y, -200, 1);
    EXPECT_GT(step.dialogue->object().position().y - 120, -150);
}

TEST_F(TutorialTest, AScriptThatIsMissingOrBrokenEndsWithALog) {
    // Has to listen before the page is made, since the script is looked for within the next
    // frames.
    const LogCapture log;
    // Step a has no script to play and step b is skipped because its flag is set, so nothing
    // remains and the tutorial must end.
    const char* const page =
        "<tutorial Step='a, b'><guide name='a' EventName='nowhere'/><guide name='b' SkipFlag='has'/></tutorial>";
    ClientData::instance->flags.add("has");
    Template::parse(page, "page")->make(LobbyMode::instance->PageRoot);
    player::frames(5);
    EXPECT_FALSE(TutorialSystem::InTutorial());
    EXPECT_TRUE(log.contains("The tutorial's script \"nowhere\" is missing or broken"));
}

TEST_F(TutorialTest, HelpOpensOnceByItselfAndWheneverAskedFor) {
    const auto reach = [] {
        const char* const page =
            "<panel sortingOrder='50'><button name='why' component='TutorialPageTrigger' Flag='battle' hasTex='true' "
            "onClick='TutorialPageTrigger.OnClick'/></panel>";
        return Ref<Object>(Template::parse(page, "page")->make(LobbyMode::instance->PageRoot));
    };
    {
        const RunningTutorial tutorial;
        // A trigger that is destroyed before its first frame must do no harm either.
        reach()->destroyNow();
        const Ref<Object> screen = reach();
        player::frames(5);
        EXPECT_FALSE(isShown("prefab_TutorialPage")) << "never in a tutorial";
        screen->destroyNow();
    }
    const Ref<Object> screen = reach();
    // A reference into the trigger, so the changes below reach it while it is on the screen.
    Text& topic = screen->getInChildren<TutorialPageTrigger>()->Flag;
    // Emptied before a frame passes, so the page cannot open until the topic is there.
    topic = "";
    player::frames(5);
    EXPECT_FALSE(isShown("prefab_TutorialPage"));
    topic = "battle";
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_TutorialPage"); })) << "a reply brought the topic";
    EXPECT_TRUE(player::waitFor([] { return ClientData::instance->HasFlag("battle"); }));
    // The picture needs a test screen; the checks after it do not.
    if (openTestScreen(1920, 1080)) player::frames(30), takePicture("help");
    player::click("NextBtn");
    player::key(Key::Escape);
    EXPECT_FALSE(isShown("prefab_TutorialPage"));
    screen->destroyNow();
    // The flag "battle" is set by now, so a new trigger keeps quiet, but a click on it still opens
    // the page.
    reach();
    player::frames(5);
    EXPECT_FALSE(isShown("prefab_TutorialPage"));
    player::click("why");
    EXPECT_TRUE(isShown("prefab_TutorialPage"));
}

TEST_F(TutorialTest, AHintGoesForGoodWithTheFirstTimeItIsDone) {
    const auto hint = [] {
        const char* const page = "<box component='VCTutorial' Key='swipeToTurn'/>";
        return Ref<Object>(Template::parse(page, "page")->make(LobbyMode::instance->PageRoot));
    };
    // Done() counts only once the hint has been shown, so the one made next must still appear.
    VCTutorial::Done("swipeToTurn");  // nobody was told yet
    const Ref<Object> first = hint();
    EXPECT_TRUE(first->active());
    VCTutorial::Done("swipeToTurn");
    EXPECT_FALSE(first->active());
    EXPECT_FALSE(hint()->active());
}

TEST_F(TutorialTest, AStepCanBeSkippedInTheMiddleOfItsScript) {
    TutorialStep& step = play(R"([{"message": "One"}, {"command": "wait", "param": "OpenTask"}, {"message": "Two"}])");
    while (step.waitingEvent.empty()) player::click("tapArea");
    // Skips while the script waits. The event that arrives afterwards must not bring the script
    // back to "Two".
    step.Skip();
    TutorialSystem::SendEvent("OpenTask");
    EXPECT_TRUE(player::waitFor([] { return !TutorialSystem::InTutorial(); }, 2));
}
