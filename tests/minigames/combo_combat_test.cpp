/*
 * Plays the combo mini game through its own controls, by keys, clicks and touches, and checks the
 * counters on screen, the result sent to the server and the ways out. The fixture opens the game
 * from the lobby and puts a small set of rules under "LV2"; start() has to run Setup and press
 * "go" before strike() can find an enemy to aim at. Breaks stop the global GameClock, so several
 * tests also check that its scale is 1 again afterwards. Faults and replies of the test server are
 * set before the result goes out.
 */
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "minigames/combo/mini_game_combo_combat_controller.h"
#include "minigames/combo/mini_game_combo_combat_enemy_data.h"
#include "minigames/combo/mini_game_combo_combat_manager.h"
#include "minigames/combo/mini_game_combo_combat_settlement_controller.h"
#include "minigames/combo/mini_game_combo_combat_ui.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "quests/ranking/ui_rank_info.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/shapes.h"
#include "tests/support/written.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_ui_table.h"

namespace {

struct ComboCombatTest : RoadTest {
    ComboCombatTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        game = LobbyMode::OpenUI("prefab", "UIComboCombatGame", true, false)->get<MiniGameComboCombatController>();
        // Both levels are copied because comboCombat is a shared object: a copy of the campaign
        // alone would still point to the one in ClientData, and the new list of difficulties would
        // land there too.
        campaign = New<CampaignInfo>(*ClientData::instance->campaignInfo.get("minigame"));
        campaign->comboCombat = New<CampaignInfo::ComboCombat>(*campaign->comboCombat);
        rules = New<CampaignInfo::Difficulty>();
        rules->GRERATE = 1, rules->GRESCORE = 7, rules->HP = 3, rules->TIME = 30;
        rules->POINTPERHP = 3, rules->POINTPERCOMBO = 5;
        // The list shares this object with the fixture, so a test can change a rule up to the
        // moment Setup reads it.
        campaign->comboCombat->diffcultyList = Map<Text, Shared<CampaignInfo::Difficulty>>{{"LV2", rules}};
    }
    // The braces hold the player's earlier best, which decides what counts as a new record: 1 kill
    // is easily beaten, a combo of 50 is not.
    void start() {
        ASSERT_TRUE(game->Setup("LV2", {.kill = 1, .combo = 50}, campaign));
        player::frames(5);
        player::click("go");
        player::frames(30);
    }
    // Where the nearest enemy stands.
    Key side() const {
        // The enemies are siblings of the template, so the search goes through its parent's
        // children and skips those that are inactive or have no life left. At least one must
        // remain, since the result is read without a check.
        Ref<MiniGameComboCombatEnemyData> nearest;
        const auto distance = [](const auto& enemy) { return std::abs(enemy->object().position().x); };
        for (Object* o : game->enemyTemplate->object().parent()->children())
            if (auto* const enemy = o->get<MiniGameComboCombatEnemyData>(); o->active() && enemy->life > 0)
                if (!nearest || distance(enemy) < distance(nearest)) nearest = enemy;
        return nearest->isLeft ? Key::Left : Key::Right;
    }
    // Looks for the nearest enemy anew before each key, as the last strike may have changed it.
    // With an enemy on the right, hits = true compares false with true and presses Right; hits =
    // false compares false with false and presses Left.
    void strike(int times, bool hits = true) {
        for (int i = 0; i < times; i++) {
            player::key((side() == Key::Left) == hits ? Key::Left : Key::Right);
            player::frames(20);
        }
    }
    // Reads the latest result only; the server must have received one.
    int sent(const char* key) const {
        return int(server.received("GetMiniGameResult").back().param.get(key).integer());
    }
    std::string label(const Slot<UILabel>& label) const { return label->text(); }

    Ref<MiniGameComboCombatController> game;
    Shared<CampaignInfo> campaign;
    Shared<CampaignInfo::Difficulty> rules;
};

}  // namespace

TEST_F(ComboCombatTest, IsPlayedCountedAndPlayedAgain) {
    start();
    strike(4);
    EXPECT_EQ(label(game->hud->combo), "4");
    EXPECT_EQ(label(game->hud->kill), "4");
    // A miss sets the combo back to zero and costs one of the three lives, while the kills go on
    // counting.
    strike(1, false);
    strike(2);
    EXPECT_EQ(label(game->hud->combo), "2");

    player::click("openPause");
    const std::string left = label(game->hud->time);
    // These frames run with the clock's scale at 0, so the remaining time must not move.
    player::frames(180);
    EXPECT_EQ(label(game->hud->time), left);
    EXPECT_EQ(GameClock::timeScale(), 0);
    player::key(Key::Left);  // goes on, and is no strike
    player::frames(3);
    EXPECT_EQ(GameClock::timeScale(), 1);
    EXPECT_EQ(label(game->hud->combo), "2");

    ASSERT_TRUE(player::waitFor([&] { return !server.received("GetMiniGameResult").empty(); }, 40));
    EXPECT_EQ(sent("kill"), 6);
    EXPECT_EQ(sent("combo"), 4);
    // Six kills at 7, two lives left at 3 and the longest combo of 4 at 5 make 42 + 6 + 20 = 68.
    // The combo of 2 at the end does not count.
    EXPECT_EQ(sent("point"), 6 * 7 + 2 * 3 + 4 * 5);
    // A strike meant for an enemy may come just after the end. It must not skip the closing break,
    // which ends by itself a little later.
    player::key(Key::Right);
    player::frames(2);
    EXPECT_TRUE(game->hud->IsPaused()) << "struck too late";
    ASSERT_TRUE(player::waitFor([&] { return game->End->object().active(); }, 6)) << "goes on by itself";
    EXPECT_EQ(GameClock::timeScale(), 1);
    // The combo of 4 stays below the earlier 50, but 6 kills beat the earlier 1.
    EXPECT_FALSE(game->End->newScoreCombo->active());
    EXPECT_TRUE(game->End->newScoreKill->active());

    player::click("again");
    player::frames(5);
    player::click("go");
    player::frames(10);
    // Three misses use up all three lives, so this round is lost without a kill.
    strike(3, false);
    player::frames(40);
    player::click("go");
    ASSERT_TRUE(player::waitFor([&] { return game->End->object().active(); }));
    EXPECT_FALSE(game->End->newScoreKill->active());
    EXPECT_TRUE(game->End->lost->active());
    for (const auto& joy : game->End->whenHeld) EXPECT_FALSE(joy->active()) << "nothing to celebrate";
    player::click("leave");
    player::frames(5);
    EXPECT_FALSE(game->object().active());
}

TEST_F(ComboCombatTest, EachHalfOfTheScreenStrikesItsSide) {
    for (const int width : {2400, 1920, 1440}) {
        SCOPED_TRACE(width);
        openTestScreen(width, 1080);
        // The round before ended with Close, which hides the game; it has to be active again
        // before Setup.
        game->object().active(true);
        start();
        // One touch close to the middle and one near the edge: on a width of 1920 the second lands
        // at x = 96 or x = 1824.
        for (const float beside : {20.f, 0.45f * float(width)}) {
            const bool isLeft = side() == Key::Left;
            // The label can still be empty before the first hit, which counts as 0.
            const int before = game->hud->combo->text().empty() ? 0 : numberOr(game->hud->combo->text(), 0);
            const Vec2 at{float(width) / 2 + (isLeft ? -beside : beside), 300};
            Hand::press(at), player::frames(2), Hand::release(), player::frames(20);
            EXPECT_EQ(numberOr(game->hud->combo->text(), 0), before + 1) << "at " << at.x;
        }
        game->Close();
        player::frames(5);
    }
}

TEST_F(ComboCombatTest, OneCanLeaveBeforeTheGameAndInItsBreaks) {
    // Both parts matter: a game that hides while its break still holds the clock would leave
    // everything after it standing still.
    const auto isOver = [this] { return !game->object().active() && GameClock::timeScale() == 1; };
    ASSERT_TRUE(game->Setup("LV2", {}, campaign));
    player::frames(10);
    player::key(Key::Escape), player::frames(10);
    EXPECT_TRUE(isOver()) << "before it has begun";

    game->object().active(true);
    start();
    player::key(Key::Escape), player::frames(10);
    EXPECT_TRUE(game->hud->IsPaused());
    // The first Escape opens the break and the second closes it; neither leaves a running game.
    player::key(Key::Escape), player::frames(10);
    EXPECT_FALSE(game->hud->IsPaused()) << "the game goes on";
    EXPECT_TRUE(game->object().active());
    player::click("openPause"), player::frames(10);
    player::click("giveUp"), player::frames(10);
    EXPECT_TRUE(isOver());
    // Giving up is no result, so nothing may be reported.
    EXPECT_TRUE(server.received("GetMiniGameResult").empty());
}

TEST_F(ComboCombatTest, AGameWithoutGiftsShowsNoneOfBefore) {
    // A gift left over from something earlier. The reply below brings none, so the list at the end
    // must not fall back on this one.
    ClientData::instance->rewardList = {New<Stuff>(10005, 3)};
    server.replyWith("GetMiniGameResult", R"({"errorCode":0})");
    start();
    strike(3, false);
    player::frames(40);
    player::click("go");
    ASSERT_TRUE(player::waitFor([&] { return game->End->object().active(); }));
    player::frames(5);
    EXPECT_EQ(game->End->itemGrid->counter(), 0);
    EXPECT_TRUE(isWritten("No gifts this time"));
}

TEST_F(ComboCombatTest, AResultWhoseReplyIsLostIsShownAllTheSame) {
    server.faults.add("half@GetMiniGameResult");
    start();
    strike(3, false);
    // The comma makes each round of waiting try "go" first and then return whether the result page
    // is there.
    EXPECT_TRUE(player::waitFor([&] { return player::tryClick("go"), game->End->object().active(); })) << message();
    player::click("leave");
    player::frames(5);
    EXPECT_FALSE(game->object().active());
}

TEST_F(ComboCombatTest, AResultThatDoesNotArriveLeadsBack) {
    for (const char* fault : {"slow=2@GetMiniGameResult", "status=500@GetMiniGameResult"}) server.faults.add(fault);
    start();
    strike(3, false);
    bool waited = false;
    ASSERT_TRUE(player::waitFor([&] {
        player::tryClick("go");  // the game also goes on by itself after a while
        // Loading shows only for a while, so it is noted in each round instead of being checked at
        // the end.
        waited |= UILoading::counterV0 > 0;
        return !message().empty();
    }));
    EXPECT_TRUE(waited) << "for the result";
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([&] { return !game->object().active(); }));
    player::frames(5);
    EXPECT_EQ(GameClock::timeScale(), 1);
    // A counter above 0 would mean a wait that was begun and never ended.
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(ComboCombatTest, AResultCanBeSentAgainAfterTheServersMaintenance) {
    start();
    // Added only after the start, so that the maintenance meets the result and not the way into
    // the game.
    server.faults.add("maintenance*0");
    strike(2), strike(3, false);
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::frames(120 * 60);
    server.faults.clear();
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([&] { return player::tryClick("go"), game->End->object().active(); })) << message();
    // The kills from before the long wait must still be in the result that is sent again.
    EXPECT_EQ(sent("kill"), 2);
}

TEST_F(ComboCombatTest, TheLastStrikesChangeNothingElse) {
    start();
    strike(3, false);
    ASSERT_TRUE(game->hud->IsPaused());
    // The control is hidden in the break after a loss and is back on the start page once "again"
    // is clicked.
    EXPECT_FALSE(isShown("loudness"));
    player::frames(60), player::click("go");
    player::click("again"), player::frames(5);
    EXPECT_TRUE(isShown("loudness"));
}

// Who strikes when the next one has come close hits it.
TEST_F(ComboCombatTest, ASlowPhoneMakesItNoHarder) {
    rules->TIME = 60;
    for (const int framesASecond : {60, 20, 10, 5}) {
        start();
        for (int i = 0; i < 20; i++) {
            Hand::key(side());
            // Each strike is followed by a fifth of a second at any rate: 12 frames at 60 a
            // second, 4 at 20, 2 at 10 and a single one at 5. Only the length of the frames
            // differs, so the combo must reach 20 each time. Starting again without Close also
            // shows that Setup resets the count.
            for (int frame = 0; frame < framesASecond / 5; frame++) runFrame(1.0 / framesASecond);
        }
        EXPECT_EQ(label(game->hud->combo), "20") << framesASecond;
    }
}

TEST_F(ComboCombatTest, AReLoginInItsMiddleStartsTheClockAgain) {
    server.faults.add("error=800@GetMiniGameResult");
    start();
    strike(3, false);
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }, 3)) << "the screen stays black";
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    player::frames(60);
    // The error arrives while the game's break holds the clock, and the title page must not
    // inherit that.
    EXPECT_EQ(GameClock::timeScale(), 1);
    EXPECT_EQ(UILoading::counterV0, 0);
    reachStart(), reachLobby();
}

TEST_F(ComboCombatTest, TheCampaignRemembersTheBest) {
    // The page opened next brings up the game itself, so the fixture's own opening is closed
    // first.
    game->Close();
    const auto page = LobbyMode::OpenUI("prefab", "UIComboCombat", true, true)->get<MiniGameComboCombatManager>();
    player::frames(20);
    player::click("play3");
    player::frames(5);
    player::click("go");
    player::frames(30);
    strike(2), strike(3, false);
    player::frames(40);
    player::click("go");
    player::click("leave");
    EXPECT_TRUE(player::waitFor([&] { return label(page->rankInfo->highestCombo) == "2"; }));

    player::click("tasks");
    // Escape is pressed only when the panel is shown and nothing is loading any more.
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UITaskPanel") && UILoading::counterV0 == 0; }));
    player::key(Key::Escape);
    player::frames(5);
    EXPECT_FALSE(isShown("prefab_UITaskPanel"));
    EXPECT_TRUE(page->object().active()) << "the way back from the missions";

    // A stage the campaign does not have gives a message instead of opening the game.
    page->EnterStage("LV9");
    player::frames(5);
    EXPECT_EQ(message(), "This door is closed today.");
    EXPECT_FALSE(game->object().active());
}

TEST_F(ComboCombatTest, StartsOnlyWithRules) {
    EXPECT_FALSE(game->Setup("LV9", {}, campaign));
    // The difficulty exists here, but a GRERATE of 0 makes Setup refuse it.
    rules->GRERATE = 0;
    EXPECT_FALSE(game->Setup("LV2", {}, campaign));
    EXPECT_FALSE(game->Setup("LV2", {}, nullptr));
}

TEST_F(ComboCombatTest, CanBeReadAndTappedInEveryShape) {
    const auto look = [](const char* page) { checkEveryShape(page, "en", 3); };
    ASSERT_TRUE(game->Setup("LV1", {}, ClientData::instance->campaignInfo.get("minigame")));
    player::frames(5);
    // The pictures show the second call, 15 hearts; going there from 3 makes the row grow on a
    // page already in use.
    for (int hearts : {3, 15}) game->hud->RefreshUI(hearts, 60);
    look("combo_pause");
    player::click("go");
    player::frames(30);
    // The last strike gets 6 frames instead of 20, so the picture is taken while it is still
    // fresh.
    for (int i = 0; i < 12; i++) player::key(side()), player::frames(i < 11 ? 20 : 6);
    look("combo");
    strike(5, false);
    player::frames(40);
    look("combo_over");
    player::click("go");
    player::frames(60);
    look("combo_result");
}
