/*
 * Plays through the expeditions page and the wanderings of the main team by tapping buttons, then
 * compares the client's data, the texts on screen and the requests that reached the test server.
 * Time passes by moving the server's clock; the client learns of it from a reply or when a test
 * sets its clock. Taps that cause requests are followed by settle(), since the page and the data
 * are renewed by the replies. The last tests use an account that still has a main story quest
 * before it, and follow how that battle is entered, lost or refused on the way into the lobby.
 */
#include "net/expedition.h"

#include "app/steps.h"
#include "battle/turn_base_battle_controller.h"
#include "cards/teams/made_room.h"
#include "cards/teams/ui_team_for_independent.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/team.h"
#include "net/user_info.h"
#include "quests/expeditions/expedition_selector.h"
#include "quests/expeditions/idle_game.h"
#include "tests/support/road.h"
#include "tests/support/written.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"

namespace {

struct ExpeditionTest : RoadTest {
    ExpeditionTest() : RoadTest(veteran()) {}
    // Moves the server's clock only. The client goes on with its old time until a reply or
    // ServerClock::SetServerTime tells it otherwise, so a test that waits on the page must see to
    // that too.
    void later(int minutes) { server.shiftClock(minutes * 60); }
    void openPage() {
        launch(), reachStart(), reachLobby();
        player::click("expeditions");
        settle();
    }
    // The first frames let a tap start its request. Without them the loading counter could still
    // be 0 from before, and the wait would end at once. The last frames let the page show what
    // came.
    static void settle() {
        player::frames(5);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }, 60));
        player::frames(5);
    }
    // Looked up anew on every call, so a test may go on using it after the scene has been loaded
    // again. A reference kept across such a change would not be.
    static ExpeditionSelector& page() {
        return *LobbyMode::instance->GetUI("prefab", "ExpeditionSelector")->get<ExpeditionSelector>();
    }
    // Empty when the player has no record of that expedition, as may be the case before a crew was
    // sent. Check it before use unless a start has just succeeded.
    static Shared<Expedition> expedition(int id) {
        return ClientData::instance->myExpedition.find([id](const auto& one) { return one->id == id; });
    }
    // What they found, and then what they learnt.
    static void closeFinds() {
        // One dialog must come, with either button. The second may be missing when nothing was
        // learnt, so its wait is short and its result is not checked.
        EXPECT_TRUE(player::waitFor([] { return player::tryClick("ok") || player::tryClick("closeBtn"); }));
        player::waitFor([] { return player::tryClick("closeBtn"); }, 3);
    }
    // Counts from 0 in the order of myCards. The tests rely on that order for who has which level:
    // card(3) may go on mission 4, card(5) may not.
    static Text card(size_t i) { return ClientData::instance->myCards[i]->assetID; }
};

}  // namespace

TEST_F(ExpeditionTest, LeavesFindsAndComesBack) {
    openPage();
    page().ClickMissionCB(4);
    // Only a plan, nothing is sent. card(1) is also chosen for mission 3 below and really leaves
    // with it, so this plan must lose her later and keep card(3).
    page().prepareUI->SelectCardCB({card(1), card(3)});
    page().ClickMissionCB(3);  // a step takes half an hour
    page().prepareUI->SelectCardCB({card(1), card(2)});
    player::click("goMissionBtn");
    settle();
    player::click("skip");
    ASSERT_TRUE(expedition(3)->isStarted);
    // The crew on its way has no entry for the third place, whereas the member list of the page
    // may fill up with empty texts to three.
    EXPECT_EQ(expedition(3)->assetIDs.items(), (std::vector<Text>{card(1), card(2)})) << "without the free place";
    player::frames(5);
    EXPECT_TRUE(isShown("place2"));
    EXPECT_FALSE(isShown("place3")) << "nobody follows them";
    EXPECT_FALSE(isShown("goMissionBtn"));

    page().ClickMissionCB(4);
    EXPECT_FALSE(page().prepareUI->GetExchangeAllForOverride().contains(card(1))) << "she is away";
    EXPECT_FALSE(page().prepareUI->memberList.contains(card(1)));
    EXPECT_TRUE(page().prepareUI->memberList.contains(card(3))) << "who was planned to go there and is free";
    player::click("bestTeam");
    EXPECT_EQ(page().prepareUI->memberList.items(), (std::vector<Text>{card(0), card(3), ""}))
        << "who is at home and has the level";

    // One whole step of 30 minutes and 15 minutes of the next, so there is something to collect
    // and something left over.
    later(45);
    player::key(Key::Escape);
    player::click("expeditions");
    settle();
    // The name of a tile is a digit for its rank and the id in seven digits. Mission 3 is
    // "1_0000003" before anyone leaves and "0_0000003" once its finds are ready, which puts it in
    // front of the rest.
    EXPECT_EQ(page().missionScrollView->GetSortObjects()[0]->name(), "0_0000003") << "what is ready comes first";
    page().ClickMissionCB(3);
    player::click("receivedAndContinueBtn");
    settle();
    closeFinds();
    EXPECT_EQ(expedition(3)->accumulateCount, 0);
    later(61);  // the quarter of an hour that was not paid yet counts
    player::key(Key::Escape);
    player::click("expeditions");
    settle();
    EXPECT_EQ(expedition(3)->accumulateCount, 1);
    page().ClickMissionCB(3);
    player::click("backMissionBtn");
    settle();
    closeFinds();
    EXPECT_FALSE(expedition(3)->isStarted);
    // Two entries and no empty third one, because the list is compared exactly and here it holds
    // the crew that came back. After SelectCardCB, as at the end of this test, it has three.
    EXPECT_EQ(page().prepareUI->memberList.items(), (std::vector<Text>{card(1), card(2)})) << "the same crew again";

    // This choice was never sent to the server. It has to outlive the change of scene, and it must
    // win over the crew that went last.
    page().prepareUI->SelectCardCB({card(2)});
    MySceneManager::SwitchScene(MySceneManager::LOBBY);  // as every battle does in the end
    player::frames(5);
    // The lobby is being loaded again, so the button is tried until it is there.
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("expeditions"); }));
    settle();
    page().ClickMissionCB(3);
    EXPECT_EQ(page().prepareUI->memberList.items(), (std::vector<Text>{card(2), "", ""}));
}

TEST_F(ExpeditionTest, FindsAreSeenAlsoWhileThePageIsOpen) {
    openPage();
    page().ClickMissionCB(3);
    page().prepareUI->SelectCardCB({card(1)});
    player::click("goMissionBtn");
    settle();
    player::click("farewell");
    // Many frames without any time passing on the server: the button must not light up merely
    // because the page keeps running.
    player::frames(600);
    EXPECT_FALSE(page().receivedAndContinueBtn->isEnabled());
    // Counted before the clock moves, so that the check at the end sees just the requests caused
    // by the finished step. One more is right; a page that asked in every frame would give many.
    const size_t asked = server.received("GetExpedition").size();
    later(31);
    // 31 minutes are more than one step of 30, but the open page goes by the client's clock, which
    // the shift alone does not touch.
    ServerClock::SetServerTime(server.now());
    EXPECT_TRUE(player::waitFor([] { return page().receivedAndContinueBtn->isEnabled(); }, 60));
    EXPECT_EQ(server.received("GetExpedition").size(), asked + 1);
}

TEST_F(ExpeditionTest, ThePageTellsWhatTheServerAsksFor) {
    openPage();
    page().ClickMissionCB(4);
    EXPECT_EQ(page().missionBP->text(), "Each needs level 15");
    page().prepareUI->SelectCardCB({card(5)});
    // Guards the test itself: with a stronger card(5) the server would have no reason to refuse,
    // and the checks below would mean nothing.
    ASSERT_LT(ClientData::instance->myCards[5]->GetLevel(), 15);
    player::click("goMissionBtn");
    settle();
    EXPECT_NE(message().find("needs level 15"), std::string::npos) << message();
    // A refused start may leave no record at all, hence the test for an empty result first.
    EXPECT_FALSE(expedition(4) && expedition(4)->isStarted);
}

TEST_F(ExpeditionTest, TheBestTeamIsOneThatMayGo) {
    openPage();
    const auto sendBest = [](const char* mission) {
        for (const char* const tap : {mission, "bestTeam", "goMissionBtn"}) player::click(tap);
        settle();
        player::click("farewell");
    };
    // Mission 3 goes first and takes strong companions away. In the first test card(0) and card(3)
    // were the best team for mission 4; here card(3) is the one left, so the crew has a single
    // member rather than being filled up with weaker ones.
    sendBest("1_0000003");
    sendBest("1_0000004");
    ASSERT_TRUE(expedition(4)) << message();
    EXPECT_EQ(expedition(4)->assetIDs.items(), (std::vector<Text>{card(3)})) << "the others lack the level";

    // Nobody at home reaches level 20 now. The button has to say why instead of leaving an empty
    // team without a word.
    player::click("1_0000002"), player::click("bestTeam");
    EXPECT_EQ(UIPopUpNoReply::InitUIPopUp()->Message->text(), "Each needs level 20");
    EXPECT_FALSE(page().goMissionBtn->isEnabled());
}

TEST_F(ExpeditionTest, WhileEverybodyIsAwayThePageSaysSo) {
    launch(), reachStart(), reachLobby();
    JsonValue::Array everybody = kEmpty;
    for (const auto& one : ClientData::instance->myCards) everybody.add(one->assetID);
    // Written straight into the server's data, and before the page is opened, so that the page
    // gets it with its own request. The client still believes that everybody is at home until
    // then.
    server.findPlayer(ClientData::instance->myLocalDataCache->seqID)
        ->list("myExpedition")
        .add(JsonValue::Object{
            {"id", 3}, {"startTime", server.nowText()}, {"assetIDs", everybody}, {"isStarted", true}});
    player::click("expeditions"), settle();
    player::click("1_0000004");
    const std::string why = "Nobody else is at home. Call a crew back";
    // Both buttons lead to the choice of companions. The text must be gone after Escape, or the
    // second round would find the one left by the first.
    for (const char* const button : {"place1", "changeAll"}) {
        player::click(button);
        EXPECT_TRUE(player::waitFor([&] { return isWritten(why); }, 3)) << button;
        player::frames(30), player::key(Key::Escape), player::frames(30);
        EXPECT_FALSE(isWritten(why));
    }
    player::click("bestTeam");
    EXPECT_TRUE(UIPopUpNoReply::InitUIPopUp()->Message->text().starts_with(why));
}

TEST_F(ExpeditionTest, RefusalsChangeNothing) {
    openPage();
    page().ClickMissionCB(3);
    EXPECT_FALSE(page().goMissionBtn->isEnabled()) << "nobody goes";
    page().prepareUI->SelectCardCB({card(1)});
    // The fault holds for a single request: the same button succeeds further down.
    server.faults.add("refuse=-1:The wind is wrong.@StartExpedition");
    player::click("goMissionBtn");
    settle();
    // The page puts its own sentence first and the server's reason on a new line.
    EXPECT_EQ(message(), "They could not leave.\nThe wind is wrong.");
    player::click("ButtonOK");
    bool hasCome = false;  // from before they left
    // This request starts before the crew leaves and its reply is held back until after. The reply
    // therefore still says that nobody is away, and it must not undo the start. The fault has to
    // be added before the request, and the test must wait for hasCome, or the old data might
    // arrive after the last check.
    server.faults.add("late=1@GetUserData");
    ServerAPI::GetUserData({"Expedition"}, true, false, [&] { hasCome = true; }, true);
    player::click("goMissionBtn");
    settle();
    ASSERT_TRUE(player::waitFor([&] { return hasCome; }));
    player::click("farewell");
    player::frames(5);
    player::click("backMissionBtn");
    EXPECT_EQ(message(), "They have found nothing yet. Call them back all the same?");
    player::click("ButtonNo");
    EXPECT_TRUE(expedition(3)->isStarted);
}

TEST_F(ExpeditionTest, TheMainTeamWandersByItself) {
    launch(), reachStart(), reachLobby();
    player::frames(120);
    later(65);  // two steps of half an hour
    player::click("wanderings");
    settle();
    closeFinds();
    EXPECT_EQ(expedition(1)->accumulateCount, 0);
    // The first tap took both steps; the 5 minutes left of 65 are not enough for another, so this
    // one finds nothing.
    player::click("wanderings");
    settle();
    EXPECT_EQ(message(), "No finds this time. Good ones take a little longer.");
}

TEST_F(ExpeditionTest, TheMainTeamRestsWhenItCanCarryNoMore) {
    launch(), reachStart(), reachLobby();
    const int most = ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_accumulatedMax");
    // Three steps more than can be carried. They must neither show in the time nor be paid.
    later(30 * (most + 3));
    ServerAPI::ProcessUpdateUserData(call("GetExpedition"), false, nullptr);  // brings the new time
    player::frames(120);
    const IdleGame& game = *LobbyMode::instance->idleGameUI;
    // Two steps make an hour and an odd one adds 30 minutes: with most = 5 the text is "2:30:00",
    // with 4 it is "2:00:00".
    EXPECT_EQ(game.cumulativeTime->text(), format("{0}:{1:00}:00", most / 2, most % 2 * 30));
    const int copper = ClientData::instance->GetItemAmount(10004);
    player::click("wanderings");
    settle();
    closeFinds();
    // 50 copper for each step up to the limit. With most = 5 that is 250, although eight steps
    // have passed.
    EXPECT_EQ(ClientData::instance->GetItemAmount(10004), copper + 50 * most);
    player::frames(120);
    EXPECT_TRUE(game.cumulativeTime->text().starts_with("0:00:")) << "they set out anew";
}

TEST_F(ExpeditionTest, WhatTheWanderersLearntIsShownAfterTheirFinds) {
    launch(), reachStart(), reachLobby();
    // The reply holds both loot and experience, so two dialogs follow each other. "ok" closes the
    // one with the loot; the next tells what was learnt and must hide its section for items.
    server.replyWith("SettleExpedition", R"({"errorCode":0,"finalRewards":
        {"cardExperience":40,"experience_player":25,"loots":[{"id":10004,"amount":5}]}})");
    player::click("wanderings");
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIFinds") && isShown("closeBtn"); }));
    EXPECT_FALSE(isShown("itemSection")) << "it would say that they found nothing";
    player::click("closeBtn");
    EXPECT_TRUE(player::waitFor([] { return !isShown("prefab_UIFinds"); }));
}

namespace {
struct ForcedBattleTest : ExpeditionTest {
    // The next quest of the main story leaves no choice.
    ForcedBattleTest() {
        launch(), reachStart(), reachLobby();
        // Quests 11 to 14 are taken out of the progress on the server, so the client has to start
        // again to see it. The login at the top comes first because it supplies the ids used here.
        const auto& player = *server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
        const auto passed = objectOf(player.object("myQuestProgress").get("1"));
        for (const char* quest : {"11", "12", "13", "14"}) passed.remove(quest);
        // Three free places and a companion in the fourth: the note of who stepped aside for a
        // helper. It has to be kept across the restart.
        Team team(0, {"", "", "", ClientData::instance->myProfile->UID + "_c4"});
        team.setType(BATTLE_TYPE::NORMAL);
        madeRoom::remember(team);
        restart(), reachStart();
    }
};
}  // namespace

TEST_F(ForcedBattleTest, IsEnteredOnTheWayIntoTheLobbyWithWhoeverMadeRoomForAHelper) {
    // The slow reply makes the order matter: the battle must wait until the companion is back in
    // the team. Entering too early would show fewer than four own units.
    server.faults.add("slow=0.5@UpdateTeam");
    player::click("StartButton");
    // Story scenes and a button may come in any order and number, so each round tries both until
    // the battle asks for a command.
    ASSERT_TRUE(player::waitFor([] {
        tapThroughStory();
        player::tryClick("GoNextSceneButton");
        return isShown("BattleCommand");
    })) << message();
    const auto isOwn = [](const auto& unit) { return unit->Team == 0; };
    EXPECT_EQ(std::ranges::count_if(TurnBaseBattleController::Instance->OriginListUnitData.items(), isOwn), 4);
}

TEST_F(ForcedBattleTest, ThatWasNotWonIsAStageLikeAnyOtherFromThenOn) {
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] {
        tapThroughStory();
        player::tryClick("GoNextSceneButton");
        return isShown("BattleCommand");
    })) << message();
    TurnBaseBattleController& battle = *TurnBaseBattleController::Instance;
    battle.startTask(battle.finish(BATTLE_RESULT::LOSE));
    const auto isInHall = [] {
        // Whichever of these screens is open gets its tap; the missing ones do no harm, and the
        // loop ends in the lobby.
        for (const char* const way : {"continueBtn", "closeBtn", "bt_backLobbyBtn"}) player::tryClick(way);
        return isIn("2_Lobby") && isShown("setSail");
    };
    ASSERT_TRUE(player::waitFor(isInHall)) << message();
    restart(), reachStart(), reachLobby();
    settle();
    // The one entry is from before the restart. A second would mean that the lost quest was forced
    // upon the player again.
    EXPECT_EQ(server.received("EnterBattle").size(), 1U);
    EXPECT_TRUE(isShown("setSail"));
}

TEST_F(ForcedBattleTest, ThatIsRefusedLeavesThePlayerInTheHall) {
    server.faults.add("refuse=-20@EnterBattle");
    reachLobby();
    settle();
    // Exactly one attempt: after the refusal the lobby must not try again by itself, or the player
    // would never get out of the loop.
    EXPECT_EQ(server.received("EnterBattle").size(), 1U);
    player::click("ButtonNo");
    player::click("setSail");
    EXPECT_TRUE(player::waitFor([] { return isShown("goButton"); })) << "he goes when he likes";
}
