/*
 * Tests how the lobby enters battles and stories, and how it recovers when the server refuses,
 * loses a report, or asks for a new lobby or log-in. A test takes a quest from the current area,
 * enters it with two counting callbacks, and waits for a scene, a message or a count. The state in
 * BattleDataCache and the loading count outlive a single page, so many tests check that both are
 * left as the next entry needs them.
 */
#include "app/steps.h"
#include "battle/battle_data_cache.h"
#include "core/client_config.h"
#include "engine/text/number.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "lobby/main_info.h"
#include "masterdata/battle_map_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_response_object.h"
#include "quests/expeditions/idle_game.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

class LobbyBattlesTest : public RoadTest {
protected:
    LobbyBattlesTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    using Quest = Shared<BattleMapData::Information>;
    // The first quest that is only a story, or the first with a battle.
    static Quest quest(bool isPureStory) {
        for (const auto& one : BattleMapData::GetInstance()->GetDataInfos(MainInfo::areaID()))
            if (one->isPureStory == isPureStory) return one;
        return nullptr;
    }
    // The callbacks write to the fixture, so ended tells how often a story or battle was reported
    // as finished.
    void enter(const Quest& quest) {
        LobbyMode::EnterBattleInit(
            quest->areaID, quest->questID, quest->teamType(), [this] { ended++; }, [this] { recovered++; });
    }
    // The server wants the lobby to be entered anew.
    static void reEnter() {
        // Hands a made-up reply to the same code that handles real ones. It counts as a success,
        // so reEnterLobby alone causes the change.
        const auto response = New<ServerResponseObject>();
        response->IsFailed = false;
        response->Result = R"({"reEnterLobby":true,"result":"The quest has changed."})";
        ServerAPI::ProcessUpdateUserData(response, true, nullptr);
        // Held to recognise the old lobby. The new scene has the same name, so isIn("2_Lobby")
        // could be true before anything happened; only when this reference turns false is the old
        // one gone.
        const Ref<LobbyMode> last = LobbyMode::instance;
        player::click("ButtonOK");
        EXPECT_TRUE(player::waitFor([&] { return !last && isIn("2_Lobby") && !isShown("customBlackBlocker"); }))
            << message();
    }
    int ended = 0, recovered = 0;
};

TEST_F(LobbyBattlesTest, ATapTooManyEntersOnceAndTheBattleScenesTurnComes) {
    // The second call comes before any frame has passed, while the first entry is still under way.
    // A loading count of 2 would show that both went through.
    enter(quest(false)), enter(quest(false));
    EXPECT_EQ(UILoading::counterV0, 1);
    EXPECT_TRUE(player::waitFor([] { return isIn("4_battle"); }, 10)) << message();
    EXPECT_FALSE(BattleDataCache::isEnteringBattle);
    EXPECT_NE(BattleDataCache::randomSeed, 0);
}

TEST_F(LobbyBattlesTest, NothingOfABattleGoesOnAfterTheServerHasEndedIt) {
    enter(quest(false));
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle"); }, 10)) << message();
    // Leftovers that could start another battle: three repeats to go and an entry already under
    // way. Leaving for the new lobby must clear them.
    BattleDataCache::autoContinuousCounter = 3;
    BattleDataCache::isEnteringBattle = true;  // the next one of an arena
    reEnter();
    EXPECT_EQ(BattleDataCache::autoContinuousCounter, 0);
    EXPECT_EQ(BattleDataCache::areaID, -1);
}

TEST_F(LobbyBattlesTest, TheNextLobbyWaitsForNoStoryThatEndedWithTheLast) {
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    // Armed for two reports, so the story meets the error again after it is first tried anew.
    server.faults.add("status=500@ExitBattle*2");
    // Points at which the old lobby is torn down: right after entering, while the story is on
    // screen, and while an error about its report is waiting.
    const std::vector<std::function<bool()>> moments{
        [] { return true; },  // it begins while the lobby fades out
        [] { return isShown("EventMode"); },
        [] { return tapThroughStory(), !message().empty(); },  // it cannot be reported, and then again
    };
    for (size_t i = 0; i < moments.size(); i++) {
        SCOPED_TRACE(i);
        // Every round begins in the lobby that the previous reEnter() brought up.
        enter(quest(true));
        ASSERT_TRUE(player::waitFor(moments[i], 60));
        reEnter();
        // Opening the settings proves that the new lobby takes taps and is not held by the old
        // story.
        player::click("settings");
        EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UISystem"); }));
        player::key(Key::Escape), player::frames(30);
    }
}

TEST_F(LobbyBattlesTest, ARefusedEntryLeavesNothingLockedAndOffersTheMissingPoints) {
    // The stamina case must stay last, because the recovery page checked after the loop comes from
    // it.
    for (const auto& [fault, text] :
         std::vector<std::pair<std::string, std::string>>{{"refuse=-1@EnterBattle", "The battle could not begin."},
                                                          {"status=500@EnterBattle", "The battle could not begin."},
                                                          {"refuse=-20@EnterBattle", "You need more stamina."}}) {
        // Only the fault of this round may act.
        server.faults.clear();
        server.faults.add(fault);
        enter(quest(false));
        // The name comes from a structured binding, which not every compiler lets a lambda capture
        // directly, so it is copied by an explicit initialiser.
        EXPECT_TRUE(player::waitFor([&, text = text] { return message().find(text) != std::string::npos; }))
            << message();
        EXPECT_FALSE(BattleDataCache::isEnteringBattle) << fault;
        EXPECT_EQ(UILoading::counterV0, 0) << fault;
        // The messages differ in their buttons, so both are tried and the one that is absent does
        // no harm.
        player::tryClick("ButtonOK"), player::tryClick("ButtonYes");
    }
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIRecoverPoint"); }));
}

TEST_F(LobbyBattlesTest, AStoryIsWonByWatchingItAlsoWhenTheReportIsLostOnce) {
    const Quest story = quest(true);
    ASSERT_TRUE(story);
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    server.faults.add("status=500@ExitBattle*1");
    enter(story);
    EXPECT_TRUE(player::waitFor(
        [&] {
            tapThroughStory();
            player::tryClick("ButtonOK");
            return ended == 1;
        },
        60))
        << message();
    EXPECT_TRUE(ClientData::instance->IsPassedBattle(story->areaID, story->questID));
    EXPECT_FALSE(BattleDataCache::isEnteringBattle);
    // The last report received is the repeated one, and it must still carry its single star
    // condition.
    EXPECT_EQ(listOf(server.received("ExitBattle").back().param.get("starCondition")).size(), 1u) << "the same report";
}

TEST_F(LobbyBattlesTest, AStoryThatEndsAfterMidnightIsWonBeforeTheNewDayBegins) {
    enter(quest(true));
    ASSERT_TRUE(player::waitFor([] { return isShown("EventMode"); }));
    // Moves the server a whole day ahead, 86400 seconds, in the middle of the story; the client is
    // then given the same time.
    server.shiftClock(24 * 60 * 60);
    ServerClock::SetServerTime(server.now());
    EXPECT_TRUE(player::waitFor([this] { return tapThroughStory(), ended == 1; }, 60)) << message();
    // The report went out once and was accepted although the day had changed.
    EXPECT_EQ(server.received("ExitBattle").size(), 1u);
    // The new day takes effect with the next visit to the shop, after the win has been counted.
    player::click("closeBtn"), player::click("shop");
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
}

TEST_F(LobbyBattlesTest, AStoryThatANewLogInEndsIsNotWon) {
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    enter(quest(true));
    ASSERT_TRUE(player::waitFor([] { return isShown("EventMode"); }));
    server.faults.add("error=800@GetShopList");
    // An unrelated request brings the error that ends the session while the story is still
    // running.
    ServerAPI::GetShopList(nullptr);
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    reachStart();
    EXPECT_TRUE(server.received("ExitBattle").empty());
    // Kept results would be attached to whatever is played next.
    EXPECT_TRUE(BattleDataCache::starType.empty()) << "the next battle would send it again";
    EXPECT_EQ(message(), "");
}

TEST_F(LobbyBattlesTest, TheServerMayAskForANewLogInBeforeAndAfterAStory) {
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    // ExitBattle is the answer after the story, EnterBattle the one before it.
    for (const char* function : {"ExitBattle", "EnterBattle"}) {
        SCOPED_TRACE(function);
        server.replyWith(function, R"({"errorCode":0,"reLogin":true,"result":"A new season has begun."})");
        enter(quest(true));
        ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), !message().empty(); }, 60));
        EXPECT_EQ(message(), "A new season has begun.");
        player::click("ButtonOK");
        ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
        // Goes all the way back to the lobby, so the second round starts like the first.
        reachStart(), reachLobby();
    }
}

TEST_F(LobbyBattlesTest, TheChosenTeamWandersAtOnceAndLearnsFromAStory) {
    // Counts only active figures, since unused ones may remain in the list.
    const auto wanderers = [] {
        return std::ranges::count_if(LobbyMode::instance->idleGameUI->teammates.items(),
                                     [](const auto& figure) { return figure->object().active(); });
    };
    ASSERT_EQ(wanderers(), 3);
    player::click("team"), player::frames(30);
    player::click("changeTeamUIRoot/more"), player::frames(30);
    // Just two frames after the team page closes, the figures must already have changed from three
    // to one.
    player::key(Key::Escape), player::frames(2);
    EXPECT_EQ(wanderers(), 1);
    // Entering waits until the hall is in front again.
    player::waitFor([] { return Hall::IsHome(); });
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    const auto bonds = [] {
        // Lists the bond of every card in the order the client holds them, so the first numbers
        // belong to the first cards.
        std::string all;
        for (const auto& card : ClientData::instance->myCards)
            all += toText(card->GetAttribute(AttributeKey::Card::kizuna)) + " ";
        return all;
    };
    EXPECT_TRUE(bonds().starts_with("400 340 280 ")) << bonds();
    enter(quest(true));
    ASSERT_TRUE(player::waitFor([] { return tapThroughStory(), isShown("cardGrid"); }, 60)) << message();
    // The story adds 10 to the first card, from 400 to 410. The next two, now outside the team,
    // keep 340 and 280.
    EXPECT_TRUE(bonds().starts_with("410 340 280 ")) << bonds();
}
