/*
 * Plays battles through the real screens against a test server, from the lobby to the result and
 * on to the next battle or home. The tests tap as a player would, or call the controller directly
 * to reach an ending quickly, and then compare what is shown, what the server received and what
 * the static battle data holds. Faults added to the server make chosen requests fail. Many tests
 * end with leave, which also demands that the game clock is back at normal speed.
 */
#include "app/steps.h"
#include "battle/guild_skill_manager.h"
#include "battle/result/ui_battle_res.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/turn_base_battle_controller.h"
#include "cards/my_unit_sprite.h"
#include "core/client_config.h"
#include "engine/frame/game_clock.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/player_data.h"
#include "net/server_api.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"
#include "quests/quest_selector_quest.h"
#include "story/event_mode.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/marks/condition_ui.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

// Battles as a player has them, from the lobby and back.
struct BattleRoadTest : RoadTest {
    BattleRoadTest() : RoadTest(veteran()) {}

    // Returns once the first command is asked for. Stories on the way are tapped away inside the
    // wait, since the command panel does not show before they are over.
    void enter(const char* quest) {
        launch(), reachStart(), reachLobby();
        Steps steps({{"fight", quest}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("BattleCommand"); }, 120)) << message();
    }
    static TurnBaseBattleController& battle() { return *TurnBaseBattleController::Instance; }
    // Searched for anew on each call, because every battle has its own controller and its own
    // result page.
    static Ref<UIBattleRes> resultPage() {
        return battle().turnBaseBattleUI->GetTurnPanelParent()->getInChildren<UIBattleRes>();
    }
    static Ref<BattleUnitData> asked() { return battle().turnBaseBattleUI->GetBattleCommandCurrent(); }
    // The whole turn's commands: everybody strikes.
    static void strike() {
        // The taps sit in the condition, so they are repeated on each try until neither the
        // command panel nor the target panel is left. That way one call serves a team of any size.
        player::waitFor([] {
            player::tryClick("BattleAction");
            player::tryClick("EnemyGrid/TargetToken");
            return !isShown("BattleCommand") && !isShown("TargetSelectPanel");
        });
    }
    static bool isOver() { return isShown("starSection"); }
    // Through all that the result shows, up to its last buttons.
    static bool readResult() {
        // The result unfolds in stages, each with its own continue button, so tapping goes on
        // until the button for the next battle appears.
        const bool isRead =
            player::waitFor([] { return player::tryClick("continueBtn"), isShown("bt_autoNextBtn"); }, 120);
        if (isRead) Hand::clickAt(Hand::placeOf(resultPage()->bt_autoNextBtn->object()));  // a tap too many
        player::frames(30);
        // The extra tap must not have set anything off: the page counts as read only if its last
        // button is still there 30 frames later.
        return isRead && isShown("bt_autoNextBtn");
    }
    static void leave() {
        EXPECT_TRUE(player::waitFor([] {
            tapThroughStory();
            // Which of these buttons is there depends on how the battle ended and how far the
            // result has unfolded, so all three are tried on each pass.
            for (const char* const way : {"continueBtn", "closeBtn", "bt_backLobbyBtn"}) player::tryClick(way);
            return isIn("2_Lobby");
        })) << message();
        // Pauses and faster battles change the clock for the whole game, and the lobby must not
        // inherit that.
        EXPECT_EQ(GameClock::timeScale(), 1);
    }
};

}  // namespace

TEST_F(BattleRoadTest, ThePlayerCommandsAndTakesBack) {
    enter("1-1");
    const Ref<BattleUnitData> first = asked();
    player::frames(30);  // the buttons turn in
    player::click("BattleAction");
    EXPECT_TRUE(isShown("TargetSelectPanel"));
    player::click("TargetSelectPanel/back");
    // Going back from the choice of a target returns to the same unit, whose command is still
    // open.
    EXPECT_EQ(asked(), first);
    player::frames(30);
    player::click("BattleAction");
    // Passes if the ally's token cannot be tapped, and also if the tap leaves the unit without a
    // target.
    EXPECT_FALSE(player::tryClick("AllyGrid/TargetToken") && first->NextTarget) << "it asks for an enemy";
    player::click("EnemyGrid/TargetToken");
    ASSERT_TRUE(player::waitFor([&] { return isShown("BattleCommand") && asked() != first; }));
    EXPECT_EQ(first->NextTarget->Team, 1);
    // A guild skill's target, taken back, leads to who is asked, not to who aimed last.
    battle().turnBaseBattleUI->ShowTargetSelectPanel(true, nullptr, 64021, true);
    // Closing the command panel by hand recreates the state in which a guild skill is aimed,
    // without having to pay for one yet.
    battle().turnBaseBattleUI->CloseBattleCommand();
    player::click("TargetSelectPanel/back");
    // The first unit has its command already, so the question must be back with the unit after it.
    EXPECT_NE(asked(), first);
    player::frames(2);
    EXPECT_TRUE(UIBattleUnit::FindUnit(asked())->ring->active());
    // Going back from the second unit's commands withdraws the first one's order: it is asked
    // again and its chosen skill returns to -1.
    player::click("BattleCommand/back");
    ASSERT_TRUE(player::waitFor([&] { return asked() == first; }));
    EXPECT_EQ(first->NextSkillID, -1);

    const int before = GuildSkillManager::SP;
    player::click("GuillSkillButton");
    player::click("0000_64000");
    // Choosing the skill merely notes it down. The points are spent later, while the turn is
    // carried out, hence the wait after strike.
    EXPECT_TRUE(UIBattleGuildSkill::NextSkill);
    strike();
    EXPECT_TRUE(player::waitFor([=] { return GuildSkillManager::SP < before; }));
    player::click("auto");
    ASSERT_TRUE(player::waitFor(isOver, 120));
    EXPECT_TRUE(isShown("cardSection")) << "the team comes with its stars";
    EXPECT_FALSE(isShown("itemSection")) << "no box without its gifts";
    // The result comes in two stages: the cards first, and the items only after this tap.
    player::click("continueBtn");
    EXPECT_TRUE(isShown("itemSection"));
    ASSERT_TRUE(readResult());
    player::click("bt_backLobbyBtn");
    EXPECT_TRUE(player::waitFor([] { return isIn("2_Lobby"); }));
}

TEST_F(BattleRoadTest, AWonQuestSailsOnByItself) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoNextQuest, true);
    enter("1-1");
    // This battle brings the next level.
    UserInfo& profile = *ClientData::instance->myProfile;
    // Fills the experience up to the last point below the next level, so that whatever the battle
    // pays is enough to rise. The server gets the same number, since it does the counting when the
    // battle is reported.
    const int level = profile.GetLevel();
    while (UserInfo::GetLevelByExp(profile.experience + 1) == level) profile.experience++;
    server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->profile().set("experience", profile.experience);
    player::click("auto");
    ASSERT_TRUE(player::waitFor(isOver, 120));
    // Kept to show that the next battle gets a seed of its own and does not repeat this one.
    const int seed = BattleDataCache::randomSeed;
    const auto isInNext = [] {
        // Between two battles there may be no controller, or one whose map is not set yet, so both
        // are checked before the quest is read.
        const auto next = TurnBaseBattleController::Instance;
        return next && next->map && next->map->questID == 2;
    };
    ASSERT_TRUE(player::waitFor(isInNext)) << message();
    EXPECT_NE(BattleDataCache::randomSeed, seed);
    // The level was gained in a battle that did not lead back to the lobby, so the rise and the
    // level before it have to be remembered until the player gets there.
    EXPECT_TRUE(LobbyMode::isLevelUpAnimate);
    EXPECT_EQ(LobbyMode::tmpLastLevel, level);
    // With the setting off, the second result stays on the screen, and leave can walk home from
    // it.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoNextQuest, false);
    ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isOver(); }, 240)) << message();
    leave();
}

TEST_F(BattleRoadTest, AQuestIsToldToItsEndBeforeTheNextOne) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoNextQuest, true);
    enter("1-3");
    // Marks the quest as not yet won, so that the story after the victory is told although the
    // player is a veteran.
    BattleDataCache::alreadyPassedBattleBeforEnter = false;
    player::click("auto");
    ASSERT_TRUE(player::waitFor(isOver, 120));
    ASSERT_TRUE(player::waitFor([] { return EventMode::eventRunning(); })) << message();
    // The one request is for the battle just fought: while the story runs, the next one must not
    // have been asked for.
    EXPECT_EQ(server.received("EnterBattle").size(), 1u);
    const auto isInNext = [] {
        // Tapping starts only here, after the check that the story was running; earlier taps could
        // have ended it unseen.
        tapThroughStory();
        const auto next = TurnBaseBattleController::Instance;
        return next && next->map && next->map->questID == 4;
    };
    EXPECT_TRUE(player::waitFor(isInNext)) << message();
}

TEST_F(BattleRoadTest, ARunOfBattlesPassesOverStoriesThatWereRead) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoNextQuest, true);
    enter("1-3");
    player::click("auto");
    // Nobody taps through stories in this wait, so one that was told again would hold up the run.
    // A turn count above 0 shows that the next battle has really begun.
    EXPECT_TRUE(player::waitFor(
        [] {
            const auto next = TurnBaseBattleController::Instance;
            return next && next->map && next->map->questID == 4 && next->TurnCount > 0;
        },
        240))
        << message();
}

TEST_F(BattleRoadTest, AnArenaIsLeftByARetreatAlsoWhenItGoesOnAgainAndAgain) {
    ClientConfig::Set(BattleDataCache::loopSetting(BATTLE_TYPE::PVP), true);
    enter("1-2");
    // Halts the running battle, so that it cannot act any more while the arena is entered in its
    // place.
    battle().stopTasks();
    battle().SettleAutoLoopCB(BATTLE_TYPE::PVP);
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle") && isShown("player_right"); }, 60)) << message();
    ASSERT_TRUE(player::waitFor([] { return isShown("BattleCommand"); }));
    // Counted after the arena has begun; the number must still be the same 900 frames after the
    // retreat, although the loop setting is on.
    const size_t entered = server.received("EnterBattle").size();
    battle().Retreat();
    ASSERT_TRUE(readResult()) << message();
    player::frames(900);
    EXPECT_EQ(server.received("EnterBattle").size(), entered);
    EXPECT_EQ(resultPage()->bt_autoNextLabel->text(), "Fight on") << "somebody else, not the next quest";
    leave();
}

TEST_F(BattleRoadTest, WhoeverCannotSailOnIsToldAndComesHome) {
    enter("1-1");
    player::click("auto");
    ASSERT_TRUE(readResult());
    // Added only now, because the same request had to succeed for the battle that was just won.
    server.faults.add("refuse=-20:The ferry is full.@EnterBattle");
    player::click("bt_autoNextBtn");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    // The first line is the game's own, the second is the reason as the server gave it.
    EXPECT_EQ(message(), "The battle could not begin. \nThe ferry is full.");
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isIn("2_Lobby"); }));
}

TEST_F(BattleRoadTest, ARunThatWentOnByItselfEndsWithItsLastResult) {
    enter("1-1");
    battle().Retreat();
    ASSERT_TRUE(player::waitFor(isOver)) << message();
    server.faults.add("refuse=-20:The ferry is full.@EnterBattle");
    // Pretends that this battle was begun by the run and not by the player. That changes the
    // message: the refusal is told as the end of the run, not as a battle that could not begin.
    BattleDataCache::wentOnByItself = true;
    resultPage()->GoNextQuest();
    battle().SettleAutoAgainCB();
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(message(), "That was the last one.\nThe ferry is full.");
    // The result is still there behind the message, and the hint of a following battle and the
    // dark cover are gone.
    EXPECT_TRUE(resultPage()->object().active());
    EXPECT_FALSE(isShown("autoNextHint_end")) << "no battle follows";
    EXPECT_FALSE(isShown("blacker"));
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isIn("2_Lobby"); }));
}

TEST_F(BattleRoadTest, EveryStepToTheNextOpponentMayFail) {
    launch(), reachStart(), reachLobby();
    // The way to the next opponent takes three requests: GetPVPInfo, EnterPVP and EnterBattle.
    // Each of them is refused or answered badly in turn, and every time a message and the way to
    // the lobby must follow.
    for (const char* fault :
         {"refuse=-3:Not now.@GetPVPInfo", "empty@GetPVPInfo*20", "refuse=-3:Not now.@EnterPVP", "half@EnterPVP*20",
          "refuse=-3:Not now.@EnterBattle", "refuse=0:Not now.@EnterBattle", "empty@EnterBattle*20"}) {
        SCOPED_TRACE(fault);
        Steps steps({{"fight", "2-2"}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("BattleCommand"); }, 120)) << message();
        battle().stopTasks();
        server.faults.add(fault);
        battle().SettleAutoLoopCB(BATTLE_TYPE::PVP);
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
        // Cleared before going on, so that a fault meant for several requests does not reach into
        // the way home or the next round.
        server.faults.clear();
        player::click("ButtonOK");
        ASSERT_TRUE(player::waitFor([] { return isIn("2_Lobby"); })) << message();
        EXPECT_EQ(GameClock::timeScale(), 1);
        player::frames(120);
    }
}

TEST_F(BattleRoadTest, ARunOfTheFestivalMayFailAnywhere) {
    launch(), reachStart(), reachLobby();
    // Pairs a fault with the scene it must lead to. The failing GetUserData ends at the title
    // instead of the lobby, so it stands last: the other rounds need the lobby to start the next
    // fight.
    for (const auto& [fault, scene] :
         {std::pair{"refuse=-3:Not now.@GetCampaignInfo", "2_Lobby"},
          std::pair{"refuse=-3:Not now.@EnterPVE", "2_Lobby"}, std::pair{"half@EnterPVE*20", "2_Lobby"},
          std::pair{"refuse=-20:Too tired.@EnterBattle", "2_Lobby"},
          std::pair{"refuse=-3:Not now.@GetUserData", "0_Title"}}) {
        SCOPED_TRACE(fault);
        Steps steps({{"fight", "2-1"}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("BattleCommand"); }, 120)) << message();
        battle().Retreat();
        ASSERT_TRUE(player::waitFor(isOver)) << message();
        server.faults.add(fault);
        // Acts as if two more rounds were to come. After the failure the counter must be 0, or a
        // later battle would carry on with an abandoned run.
        BattleDataCache::autoContinuousCounter = 2;
        battle().SettleAutoAgainCB();
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
        server.faults.clear();
        player::click("ButtonOK");
        ASSERT_TRUE(player::waitFor([&] { return isIn(scene); })) << message();
        EXPECT_EQ(BattleDataCache::autoContinuousCounter, 0);
        player::frames(120);
    }
    reachStart(), reachLobby();
}

TEST_F(BattleRoadTest, TimeStandsStillWhileThePlayerThinksOfTurningBack) {
    enter("1-2");
    player::click("SystemButton");
    EXPECT_EQ(GameClock::timeScale(), 0);
    player::click("retreatBtn");
    EXPECT_EQ(message(), "You keep your companions, but not the rewards.");
    // The question opens over the settings, which had stopped the clock already, and it must not
    // set it going.
    EXPECT_EQ(GameClock::timeScale(), 0);
    player::click("ButtonNo");
    player::key(Key::Escape);  // out of the settings
    // Asks merely for a running clock, since a battle may run at another speed than 1.
    EXPECT_GT(GameClock::timeScale(), 0);
    // The second way to retreat, by the quest panel, this time answered with yes.
    player::click("quest");
    player::click("questPanel/retreatBtn");
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor(isOver)) << message();
    EXPECT_EQ(BattleDataCache::result, BATTLE_RESULT::RETREAT);
    leave();
}

TEST_F(BattleRoadTest, TheLastBlowAnswersTheQuestionWhetherToTurnBack) {
    enter("1-2");
    player::click("quest");
    player::click("questPanel/retreatBtn");
    ASSERT_FALSE(message().empty());
    // Ends the battle while the question is still open. It has to vanish by itself, as there is
    // nothing left to retreat from.
    battle().startTask(battle().finish(BATTLE_RESULT::WIN));
    ASSERT_TRUE(player::waitFor(isOver));
    EXPECT_FALSE(isShown("ButtonYes"));
    leave();
}

TEST_F(BattleRoadTest, NoPageLiesOverTheResult) {
    enter("1-2");
    player::click("stats");
    player::click("AllyGrid/StatusPanel");
    ASSERT_TRUE(isShown("unitInfo"));
    battle().startTask(battle().finish(BATTLE_RESULT::WIN));
    // The page about a unit must close as soon as the battle is decided, long before the result
    // appears.
    player::frames(2);
    EXPECT_FALSE(isShown("unitInfo"));
    // Tries to open a panel between the decision and the result; whether or not it opens, it must
    // not cover the result.
    player::click("quest");  // while they cheer
    ASSERT_TRUE(player::waitFor(isOver));
    EXPECT_FALSE(isShown("questPanel"));
    leave();
}

TEST_F(BattleRoadTest, APauseRightAfterTheStoryLasts) {
    launch(), reachStart(), reachLobby();
    Steps steps({{"fight", "1-3"}});
    steps.go();
    // Waits for the story to begin before waiting for its end; otherwise the second wait could be
    // over before anything was told.
    ASSERT_TRUE(player::waitFor([] { return EventMode::eventRunning(); }));
    ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), !EventMode::eventRunning(); }, 120));
    player::key(Key::Escape);
    // Time enough for whatever follows the end of a story to start the clock again, which must not
    // undo the pause.
    player::frames(30);
    EXPECT_TRUE(isShown("retreatBtn"));
    EXPECT_EQ(GameClock::timeScale(), 0);
}

TEST_F(BattleRoadTest, ABattleWithoutSettingsWaitsWhileTheBackKeyAsks) {
    enter("1-11");
    // Makes sure that this quest really has no settings button, so that the back key has to lead
    // straight to the question.
    ASSERT_FALSE(isShown("SystemButton"));
    player::key(Key::Escape);
    EXPECT_FALSE(message().empty());
    EXPECT_EQ(GameClock::timeScale(), 0);
    player::click("ButtonNo");
    EXPECT_GT(GameClock::timeScale(), 0);
}

TEST_F(BattleRoadTest, AnotherLanguageEndsItAsARetreatThatTheServerHearsOf) {
    enter("1-2");
    player::click("SystemButton");
    player::click("switchLanguageBtn");
    player::frames(3);
    EXPECT_NE(UIPopUpOptions::ins->Message->text().find("ends as a retreat"), std::string::npos);
    player::click("options/000000");
    ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }, 60)) << message();
    // The report goes out once and before the title appears, with the retreat as its result, so
    // the server does not keep the battle open.
    ASSERT_EQ(server.received("ExitBattle").size(), 1u);
    EXPECT_EQ(server.received("ExitBattle")[0].param.get("result").integer(), int(BATTLE_RESULT::RETREAT));
    EXPECT_EQ(GameClock::timeScale(), 1);
    reachStart(), reachLobby();
}

TEST_F(BattleRoadTest, AReportIsNeverLostAndNeverPaidTwice) {
    const auto experience = [this] {
        // The id is read on each call and the number comes from the server, so it shows what was
        // really credited and not what the client believes.
        const Text id = ClientData::instance->myLocalDataCache->seqID;
        return server.findPlayer(id)->profile().get("experience").integer();
    };
    const auto hearOfIt = [] {
        return player::waitFor([] { return tapThroughStory(), !message().empty() || isShown("captchaRoot"); }, 120);
    };
    // Each fault comes with what the player does about it: confirm a message, agree twice to try
    // again, or solve the captcha.
    const std::vector<std::pair<const char*, std::function<void()>>> troubles{
        {"half@ExitBattle", [] { player::click("ButtonOK"); }},
        {"maintenance@ExitBattle*2", [&] { player::click("ButtonYes"), hearOfIt(), player::click("ButtonYes"); }},
        {"error=401@ExitBattle",
         [] {
             // The first answer is to be turned down with a message, the second is to be accepted.
             answerCaptcha(0.9f);
             EXPECT_TRUE(player::waitFor([] { return isShown("msgPop"); }));
             answerCaptcha(0.62f);
         }},
    };
    launch(), reachStart(), reachLobby();
    // The battles fight themselves, so the next thing to wait for is the trouble with the report.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    for (const auto& [fault, overcome] : troubles) {
        SCOPED_TRACE(fault);
        const int64_t before = experience();
        server.captcha("120");  // for the next session
        server.faults.add(fault);
        Steps steps({{"fight", "1-1"}});
        steps.go();
        ASSERT_TRUE(hearOfIt());
        overcome();
        ASSERT_TRUE(player::waitFor(isOver)) << message();
        // Without this the next check would also pass for a battle that pays nothing.
        EXPECT_GT(battle().map->experience, 0);
        // A lost report would leave the old number, and one paid twice would add the experience
        // two times.
        EXPECT_EQ(experience(), before + battle().map->experience);
        leave();
        player::frames(120);
    }
}

TEST_F(BattleRoadTest, EveryAnswerToTheReportLeadsOn) {
    struct Case {
        const char *fault, *message, *scene;
    };
    launch(), reachStart(), reachLobby();
    for (const Case& c :
         {Case{"refuse=-9:The log is torn.", "The battle could not be reported. \nThe log is torn.", "2_Lobby"},
          Case{"error=800", "", "80_ForceReLogin"}}) {
        SCOPED_TRACE(c.fault);
        Steps steps({{"fight", "1-1"}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("BattleCommand"); }, 120)) << message();
        server.faults.add(std::string(c.fault) + "@ExitBattle");
        battle().Retreat();
        // Some answers bring a message first, others change the scene at once, so either one ends
        // the wait.
        player::waitFor([&] { return !message().empty() || isIn(c.scene); });
        if (*c.message) EXPECT_EQ(message(), c.message);
        player::tryClick("ButtonNo");
        ASSERT_TRUE(player::waitFor([&] { return isIn(c.scene); })) << message();
        EXPECT_EQ(GameClock::timeScale(), 1);
        // The data of the battle must be gone even though its report failed, or it would still
        // count as running.
        EXPECT_EQ(BattleDataCache::areaID, -1);
        player::frames(120);
    }
    // The last case ended in the scene that asks for a new login, and this confirms it.
    player::click("ok");
    reachStart(), reachLobby();
}

TEST_F(BattleRoadTest, SomebodyElseLogsInWhileTheResultStands) {
    enter("1-1");
    player::click("auto");
    ASSERT_TRUE(readResult());
    // The battle has been reported by now; what fails is the fetching of player data on the way to
    // the next one.
    server.faults.add("error=800@GetUserData");
    player::click("bt_autoNextBtn");
    ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); })) << message();
    player::click("ok");
    reachStart(), reachLobby();
    // The victory was stored before the other login, so it must be there again in the new session.
    EXPECT_TRUE(BattleMapData::GetInstance()->GetDataInfo(1, 1)->IsPassedThisQuest());
}

TEST_F(BattleRoadTest, AStarThatWasNotEarnedIsStillToBeHad) {
    launch(), reachStart(), reachLobby();
    const auto progress = server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->object("myQuestProgress");
    // Makes the server forget quest 6 of area 1, so that its stars and their rewards can be earned
    // afresh.
    objectOf(progress.get("1")).remove("6");
    const auto win = [&](bool somebodyFalls) {
        Steps steps({{"fight", "1-6"}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("BattleCommand"); }, 120)) << message();
        battle().stopTasks();
        // A fallen unit of the player's own team costs one star, the middle one, which gives
        // "*-*".
        if (somebodyFalls) battle().ListUnitData.find([](const auto& unit) { return unit->Team == 0; })->hp = 0;
        battle().ExitBattle(BATTLE_RESULT::WIN);
        ASSERT_TRUE(player::waitFor(isOver)) << message();
    };
    const auto reached = [](const StarAnimation& star) { return star.reach->object().active() ? '*' : '-'; };
    const auto starsIn = [&](const Object& place) {
        std::string stars;
        place.eachInChildren<ConditionUIStar>([&](const ConditionUIStar& star) {
            // Only stars that are visible in the scene count, as the page may hold others that are
            // switched off.
            if (star.object().isActiveInScene()) stars += reached(*star.starReacher);
        });
        return stars;
    };
    const auto openQuest = [&] {
        for (const char* way : {"areas", "1", "enterArea"}) player::click(way), player::frames(60);
        std::string stars;
        LobbyMode::instance->object().eachInChildren<QuestSelectorQuest>([&](const QuestSelectorQuest& row) {
            // The row is read before it is tapped, because the tap leads on to the quest's page.
            // The two readings are joined, so "*-*" in both places gives "*-**-*".
            if (row.object().name() == "1_006") stars = starsIn(row.object());
        });
        player::click("1_006"), player::frames(60);
        return stars + starsIn(QuestSelector::prepareQuestPage->object());
    };
    const auto gems = [] { return ClientData::instance->GetAmount(10001); };

    const int before = gems();
    win(true);
    std::string stars;
    for (const auto& star : resultPage()->starCondition) stars += reached(*star);
    EXPECT_EQ(stars, "*-*");
    leave();
    EXPECT_EQ(openQuest(), "*-**-*") << "in the list and on the quest's page";
    EXPECT_TRUE(isShown("cantMopUpHint"));
    // The first victory pays 15 gems. The second adds 5 for the star that was missing, 20 in all,
    // and what was earned before is not paid again.
    EXPECT_EQ(gems(), before + 5 + 10);
    // Goes back the way openQuest came, so that the next fight starts from the lobby.
    for (int i = 0; i < 3; i++) player::key(Key::Escape), player::frames(60);

    win(false);
    leave();
    EXPECT_EQ(openQuest(), "******");
    EXPECT_FALSE(isShown("cantMopUpHint"));
    EXPECT_EQ(gems(), before + 5 + 10 + 5);
}

TEST_F(BattleRoadTest, TheResultWaitsForThePlayerAndTheBackKeyLeadsThrough) {
    enter("1-1");
    battle().Retreat();
    ASSERT_TRUE(player::waitFor(isOver)) << message();
    // Long enough to show that the result does not close by itself.
    player::frames(600);
    EXPECT_FALSE(isIn("2_Lobby"));
    EXPECT_EQ(resultPage()->howItEnded->text(), "Retreated");
    // Presses the key on every try, so the back key alone has to lead through all stages of the
    // result.
    EXPECT_TRUE(player::waitFor([] { return player::key(Key::Escape), isIn("2_Lobby"); })) << message();
}

TEST_F(BattleRoadTest, WhoeverStillStandsHasLostByTheTurns) {
    enter("1-1");
    battle().stopTasks();
    const auto beaten = battle().ListUnitData.find([](const auto& unit) { return unit->Team == 1; });
    // The fallen enemy gets by far the largest maxHp, so a choice that looked at this number alone
    // would put it on the result page.
    beaten->maxHp = 1e6, beaten->hp = 0;
    battle().ExitBattle(BATTLE_RESULT::LOSE);
    ASSERT_TRUE(player::waitFor(isOver)) << message();
    // Enemies are still standing and so is the player's team, hence the loss is put down to the
    // turns.
    EXPECT_EQ(resultPage()->howItEnded->text(), "Out of turns");
    // The figure of the foe is not there at once, so it gets a few frames to load.
    player::frames(5);
    ASSERT_TRUE(resultPage()->foe->skeletonChar);
    EXPECT_FALSE(resultPage()->foe->IsSameCard(beaten->infoRef->id)) << "who was beaten does not laugh";
    leave();
}

TEST_F(BattleRoadTest, ALateAnswerIsWaitedForInSight) {
    enter("1-1");
    server.faults.add("slow=1@ExitBattle");
    battle().Retreat();
    EXPECT_TRUE(player::waitFor([] { return isShown("darkness"); }));
    // While the answer is awaited, the cover must also keep taps from the battle's buttons.
    EXPECT_FALSE(player::tryClick("auto"));
    ASSERT_TRUE(player::waitFor(isOver));
    leave();
}

TEST_F(BattleRoadTest, AnotherPlayerIsIntroducedAndTheResultHasPoints) {
    enter("1-2");
    battle().stopTasks();
    battle().SettleAutoLoopCB(BATTLE_TYPE::PVP);
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle") && isShown("player_right"); }, 60)) << message();
    ASSERT_TRUE(player::waitFor([] { return isShown("BattleCommand"); }));
    // Guild skills are not offered in a battle against another player.
    EXPECT_FALSE(isShown("GuillSkillButton"));
    player::click("auto");
    ASSERT_TRUE(player::waitFor(isOver, 240));
    ASSERT_TRUE(readResult());
    player::click("bt_backLobbyBtn");
    EXPECT_TRUE(player::waitFor([] { return isIn("2_Lobby"); }));
}

TEST_F(BattleRoadTest, ACompanionsOwnWayLeadsBackToTheCompanionAndEventsToTheirQuests) {
    using Category = BattleAreaData::Information::Category;
    launch(), reachStart(), reachLobby();
    for (const auto& [category, page] :
         {std::pair{Category::OTHER, "prefab_CharaProfile"}, std::pair{Category::EVENT, "prefab_QuestPanel"}}) {
        // Changes the loaded area data, so that the same quest is fought under both categories and
        // only the category decides where the player ends up.
        BattleAreaData::GetInstance()->GetDataInfo(1001)->category = category;
        Steps steps({{"fight", "1001-13"}});
        steps.go();
        ASSERT_TRUE(player::waitFor([] { return isShown("BattleCommand"); }, 120)) << message();
        battle().Retreat();
        leave();
        // The name is copied into the lambda under its own name, since a structured binding cannot
        // be captured directly in C++17.
        EXPECT_TRUE(player::waitFor([page = page] { return isShown(page); })) << page;
        player::frames(60);
        player::key(Key::Escape), player::frames(60);
        player::key(Key::Escape), player::frames(60);
    }
}

TEST_F(BattleRoadTest, TheNextOpponentMeetsTheCompanionsAsTheLastBattleLeftThem) {
    enter("1-2");
    battle().stopTasks();
    const Text assetID = ClientData::instance->myCards[0]->assetID;
    const auto card = server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->card(assetID);
    // Only the server's card gains the 7 points. The client still holds the old number, so the
    // fighter can have the new one only if the cards were fetched again before the battle.
    card.set("experience", card.get("experience").integer() + 7);
    ServerAPI::UserDataAdditionUpdateList.add("Card");  // as the report's answer has it
    battle().SettleAutoLoopCB(BATTLE_TYPE::PVP);
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle") && isShown("player_right"); }, 60)) << message();
    const auto fighter = battle().myPlayerData->cards.find([&](const auto& own) { return own->assetID == assetID; });
    EXPECT_EQ(fighter->experience, card.get("experience").integer());
}

TEST_F(BattleRoadTest, TheGuildsBellIsExplainedOnceAndThenItRings) {
    launch(), reachStart(), reachLobby();
    // Without the flag the game takes the explanation as not yet given and will start it in this
    // battle.
    ClientData::instance->flags.remove("TutorialGuildSkill_2");
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    Steps steps({{"fight", "1-1"}});
    steps.go();
    ASSERT_TRUE(player::waitFor(
        [] {
            // Asked before anything is tapped, so that no tap of this loop falls into the
            // explanation once it has begun.
            if (TutorialSystem::InTutorial()) return true;
            tapThroughStory();
            // Keeps the quest panel open up to the moment the explanation starts, which then has
            // to close it.
            if (!isShown("questPanel")) player::tryClick("quest");
            return false;
        },
        120))
        << message();
    EXPECT_FALSE(isShown("questPanel")) << "what it points at lies below";
    // Auto mode pauses for this battle, as the player has to ring the bell in person; the stored
    // setting stays as it was.
    EXPECT_FALSE(battle().isAuto);
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_autoMode)) << "the next battle has it again";
    // Taps through the texts until the tutorial waits for the guild skills to be opened, which is
    // the one step the player must do.
    ASSERT_TRUE(player::waitFor([] {
        player::tryClick("tapArea");
        return TutorialSystem::GetCurrentWaittingEventID() == "GuildSkills";
    }));
    player::click("GuillSkillButton");  // once the light has got there
    EXPECT_TRUE(isShown("GuildSkill"));
    EXPECT_TRUE(player::waitFor([] { return !TutorialSystem::InTutorial(); }));
    // The flag is back, so the explanation will not come a second time.
    EXPECT_TRUE(ClientData::instance->HasFlag("TutorialGuildSkill_2"));
}
