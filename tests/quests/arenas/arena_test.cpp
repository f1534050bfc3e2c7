/*
 * Plays the arenas through the real lobby against the test server: the arena of single teams, the
 * arena of three teams, and the rules by which cards are dealt to three battles. Most tests enter
 * the lobby, spoil something on the server or in the client's data, tap or open a page, and then
 * look at what is shown and at how many requests the server has received. Faults and replies have
 * to be planted before the step that sends the request. ThreeTeamsTest calls the dealing rule
 * directly and needs no lobby.
 */
#include <gtest/gtest.h>

#include "battle/battle_data_cache.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_lobby_ui_button_arena.h"
#include "net/battle_enemy_data.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/ranking.h"
#include "net/server_clock.h"
#include "net/team.h"
#include "net/user_info.h"
#include "quests/arenas/ui_pre_check_campaign_enter.h"
#include "quests/arenas/ui_pvp.h"
#include "quests/arenas/ui_pvp_enemy_object.h"
#include "story/event_mode.h"
#include "tests/support/road.h"
#include "ui/controls/refresh_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

namespace {

// Only prepares the account. Each test calls enterLobby itself, because ClientData and LobbyMode
// are used through instances that the way into the lobby has to provide.
struct ArenaTest : RoadTest {
    explicit ArenaTest(const std::string& belongings = veteran()) : RoadTest(belongings) {}
    void enterLobby() {
        launch(), reachStart(), reachLobby();
        ClientData::instance->myProfile->knightUID = "K1";
    }
    // Static, so lambdas without a capture can call it, and it looks the instance up each time
    // instead of keeping a reference.
    static ClientData& data() { return *ClientData::instance; }
    // Counts all requests since the server began, so a test either expects a total or subtracts a
    // count taken earlier.
    size_t asked(const char* function) { return server.received(function).size(); }
};

// Three battles with two places each.
Shared<BattleMapData::Information> threeBattles() {
    const auto map = New<BattleMapData::Information>();
    map->pointObject = kEmpty;
    for (int place = 0; place < 6; place++) {
        const auto point = New<BattleMapData::Information::PointData>();
        // Integer division puts places 0 and 1 into battle 0, 2 and 3 into battle 1, 4 and 5 into
        // battle 2.
        point->id = -1, point->_type = 0, point->battle = place / 2;
        map->pointObject.add(point);
    }
    return map;
}

// Writes one mark for each place, with a dash for an empty one, so the position in the string
// tells the battle.
std::string dealt(const List<Text>& cards) {
    std::string all;
    for (const Text& id : UIPreCheckCampaignEnter::SetMembersRule_3v3(cards, threeBattles()))
        all += id.empty() ? "-" : std::string(id);
    return all;
}

}  // namespace

TEST(ThreeTeamsTest, CardsAreDealtToTheBattlesInTurn) {
    // The cards a, b and c take the first place of each battle (0, 2 and 4), then d takes the
    // second place of the first battle (1). Places 3 and 5 stay empty, which gives "adb-c-".
    EXPECT_EQ(dealt({"a", "b", "c", "d"}), "adb-c-");
    EXPECT_EQ(dealt({"a", "b"}), "a-b---");
    // With more cards than places the given order is kept instead of dealing in turn, and g is
    // left out.
    EXPECT_EQ(dealt({"a", "b", "c", "d", "e", "f", "g"}), "abcdef");
    EXPECT_EQ(dealt(kEmpty), "------");
}

TEST_F(ArenaTest, ARefusedMatchCanBeTriedAgainAndLeadsToTheBattle) {
    enterLobby();
    player::click("arena");
    player::click("playercpu");
    player::click("fight");
    // The refusal meets the first tap on goButton only. The second tap, from the same page, has to
    // reach the battle.
    server.faults.add("refuse=-1:not now@EnterBattle");
    player::click("goButton");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    player::click("goButton");
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
    EXPECT_EQ(BattleDataCache::enemyUID, data().GetBattleList("playercpu")[0]->UID);
    EXPECT_EQ(BattleDataCache::type(), "playercpu");
}

TEST_F(ArenaTest, OnceARivalHasLeftThePageAsksWhoIsThere) {
    enterLobby();
    player::click("arena");
    player::click("playercpu");
    // Waits for the loading count as well as for the button, so the request that filled the page
    // is already part of the number taken next.
    ASSERT_TRUE(player::waitFor([] { return isShown("fight") && UILoading::counterV0 == 0; }));
    const size_t before = asked("GetPVPInfo");
    server.faults.add("refuse=-1:They have gone home already.@EnterPVP");
    player::click("fight");
    player::click("ButtonOK");
    // The refusal has to cause exactly one new request for the list of rivals, after which a fight
    // can be chosen again.
    EXPECT_TRUE(player::waitFor([&] { return asked("GetPVPInfo") == before + 1; }));
    player::frames(60);
    player::click("fight");
    EXPECT_TRUE(player::waitFor([] { return isShown("goButton"); })) << message();
}

TEST_F(ArenaTest, WhoHasNoTicketsLeftIsOfferedSome) {
    enterLobby();
    // This variable does not get in the way of player::click below: before a :: the language looks
    // only for namespaces, classes and enumerations.
    const auto& player = *server.findPlayer(data().myLocalDataCache->seqID);
    // Changed on the server before the arena is opened. The points are stamped with the server's
    // present time, so they count as none as of now.
    player.profile().set("point", JsonValue::Object{{"tp_playercpu", 0}});
    player.profile().set("point_lastupdate", JsonValue::Object{{"tp_playercpu", server.nowText()}});
    player::click("arena");
    player::click("playercpu");
    player::click("fight");
    player::click("goButton");
    player::click("ButtonYes");
    player::click("yesBtn");
    // The page can go on only when the request has arrived and the dialog is gone. An earlier tap
    // on goButton could still meet the dialog.
    ASSERT_TRUE(player::waitFor([&] { return asked("RecoverPoint") == 1 && !isShown("yesBtn"); }));
    player::click("goButton");
    EXPECT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
}

TEST_F(ArenaTest, AnArenaThatDoesNotAnswerLeadsBack) {
    enterLobby();
    // Two requests with four faults each make eight rounds in one session, so whatever one round
    // leaves behind would disturb the next.
    for (const char* call : {"GetPVPInfo", "RefreshPVPInfo"})
        for (const char* fault : {"refuse=-2:They are asleep.", "garbled", "status=500", "half"}) {
            SCOPED_TRACE(std::string(fault) + "@" + call);
            const bool isRefresh = std::string_view(call) == "RefreshPVPInfo";
            // For the opening request the fault must be in place before OpenUI. For a refresh the
            // page first has to open properly, and the fault is added afterwards.
            if (!isRefresh) server.faults.add(std::string(fault) + "@" + call);
            LobbyMode::OpenUI("prefab", "UIPvP", true, false);
            if (isRefresh) {
                ASSERT_TRUE(player::waitFor([] { return isShown("fight") && UILoading::counterV0 == 0; }));
                server.faults.add(std::string(fault) + "@" + call);
                LobbyMode::instance->GetUI("prefab", "UIPvP")->get<UIPvP>()->refreshThings->ClickBtnRefresh();
            }
            ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
            // Kept for the failure text below, because the message is closed by then.
            const std::string told = message();
            player::frames(90);  // it is read
            player::click("ButtonOK");
            EXPECT_TRUE(player::waitFor([] { return !isShown("prefab_UIPvP"); })) << told;
            // A count that stayed above zero would also block the next rounds, which wait for zero
            // before they refresh.
            EXPECT_EQ(UILoading::counterV0, 0);
        }
    // A last tap on the arena's door shows that nothing was left lying over the hall.
    player::click("arena");
}

TEST_F(ArenaTest, SaysSoWhenNobodyIsThere) {
    enterLobby();
    LobbyMode::OpenUI("prefab", "UIPvP", true, false);
    ASSERT_TRUE(player::waitFor([] { return isShown("fight") && UILoading::counterV0 == 0; }));
    player::key(Key::Escape);
    // The first visit has shown rivals. This answer names none, so the second visit must show the
    // hint and not the rivals of the first.
    server.replyWith("GetPVPInfo", R"({"errorCode":0})");
    LobbyMode::OpenUI("prefab", "UIPvP", true, false);
    EXPECT_TRUE(player::waitFor([] { return isShown("HintEmptyLabel") && !isShown("fight"); }));
}

TEST_F(ArenaTest, TheArenaOfThreeIsOpenAsSoonAsTheCampaignsNameIt) {
    enterLobby();
    const Text key = Text(BATTLE_TYPE::PVP_3v3);
    // Fetched before the entry is removed, since the same object is put among the campaigns
    // further down.
    const auto arena = data().GetPVPInfo(key);
    // With the key gone from both lists the arena has to give a reason for being closed. Putting
    // it back into campaignInfo alone must be enough to open it.
    data().pvpInfo.remove(key), data().campaignInfo.remove(key);
    EXPECT_NE(OpenLobbyUIButton_arena::whyClosed(key), "");
    data().campaignInfo.set(key, arena);
    EXPECT_EQ(OpenLobbyUIButton_arena::whyClosed(key), "");
    LobbyMode::OpenUI("prefab", "UI3v3", true, false);
    // Either sign will do: the page has asked for rivals, or it has gone straight to the choice of
    // teams.
    EXPECT_TRUE(
        player::waitFor([this] { return asked("GetPVPInfo") > 0 || isShown("prefab_UIPreCheckCampaignEnter"); }));
}

TEST_F(ArenaTest, AMatchWithoutAMapLeadsNowhere) {
    enterLobby();
    LobbyMode::OpenUI("prefab", "UIPvP", true, false);
    // The first map is no readable quest, the second reply names an area for which the overwriting
    // fails, and the third is a plain refusal whose own words must reach the player.
    const std::pair<const char*, const char*> replies[] = {
        {R"({"errorCode":0,"areaID":9,"mapData":"soup"})", "Invalid server quest data."},
        {R"({"errorCode":0,"areaID":999,"mapData":"[]"})", "Overwrite mapData failed."},
        {R"({"errorCode":-7,"result":"They sleep."})", "They sleep."}};
    for (const auto& [reply, expected] : replies) {
        server.replyWith("EnterPVP", reply);
        player::click("fight");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << expected;
        EXPECT_NE(message().find(expected), std::string::npos) << message();
        player::click("ButtonOK");
        // A failed match must not leave the mark of an overwritten map behind, or a later battle
        // would start from a wrong state.
        EXPECT_FALSE(BattleDataCache::isOverwriteRes);
    }
    server.replyWith("EnterPVP", R"({"errorCode":0,"areaID":9})");
    player::click("fight");
    EXPECT_TRUE(player::waitFor([] { return isShown("goButton"); })) << "the arena's own map, its first quest";
}

TEST_F(ArenaTest, AMatchBringsPointsAndLeadsBackToTheArena) {
    enterLobby();
    player::click("arena");
    player::click("playercpu");
    player::click("fight");
    player::click("autoBattleToggle");
    player::click("goButton");
    // Given far more time than the other waits, as a whole battle is fought by itself in between.
    ASSERT_TRUE(player::waitFor([] { return isShown("starSection"); }, 600));
    // The commas make each round try both buttons and return only whether the lobby has been
    // reached, so it does not matter which button appears first.
    ASSERT_TRUE(player::waitFor(
        [] { return player::tryClick("continueBtn"), player::tryClick("bt_backLobbyBtn"), isIn("2_Lobby"); }));
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIPvP"); }));
    EXPECT_TRUE(player::waitFor([] { return ClientData::GetRanking("playercpu", 3)->point > 0; }, 5));
}

TEST_F(ArenaTest, ALongPressTellsWhoItIsAndFightsNobody) {
    enterLobby();
    player::click("arena");
    player::click("playercpu");
    ASSERT_TRUE(player::waitFor([] { return isShown("fight"); }));
    player::frames(30);
    const auto page = LobbyMode::instance->GetUI("prefab", "UIPvP")->get<UIPvP>();
    const auto row = page->enemiesScrollView->GetObject(0)->object().get<UIPvPEnemyObject>();
    Hand::press(Hand::placeOf(row->Name->object()));
    // The finger rests for 40 frames before it lifts. The profile must open from the holding, and
    // the release must not count as a tap that starts a fight.
    player::frames(40), Hand::release(), player::frames(30);
    EXPECT_TRUE(isShown("prefab_ProfilePersonal"));
    EXPECT_EQ(asked("EnterPVP"), 0u);
}

TEST_F(ArenaTest, OthersComeWhenAskedForAndThenTakeTheirTime) {
    enterLobby();
    LobbyMode::OpenUI("prefab", "UI3v3", true, false);
    player::click("toArena");
    ASSERT_TRUE(player::waitFor([] { return isShown("fight"); }));
    EXPECT_EQ(asked("UpdateTeam"), 1u) << "the proposed teams are saved once";
    const auto members = data().GetInit3v3Team("player3v3")->member;
    // The three battles begin at places 0, 4 and 8 of the team, so 1, 5 and 9 are the second place
    // in each.
    for (const size_t second : {1, 5, 9}) EXPECT_FALSE(members[second].empty()) << "of six, two for each battle";
    player::click("refreshThings");
    ASSERT_TRUE(player::waitFor([&] { return asked("RefreshPVPInfo") == 1; }));
    player::frames(30);
    // Tapped again 30 frames after the first answer. The page itself has to turn this down, so the
    // number of requests stays at one.
    player::click("refreshThings");
    EXPECT_EQ(message(), "Others are still gathering their teams.");
    EXPECT_EQ(asked("RefreshPVPInfo"), 1u);
}

TEST_F(ArenaTest, ABattleWithoutAnybodyIsRefused) {
    enterLobby();
    const auto map = BattleMapData::GetInstance()->GetDataInfo(10, 0);
    // Three cards dealt in turn leave one in each battle, so no battle can spare anybody.
    const auto team =
        New<Team>(0, UIPreCheckCampaignEnter::SetMembersRule_3v3(
                         {data().myCards[0]->assetID, data().myCards[1]->assetID, data().myCards[2]->assetID}, map));
    team->setType("player3v3");
    // SetMemberRule_3v3 receives only a place, a card and the map, so the team it judges has to be
    // kept in the client's data beforehand.
    data().KeepTeam(team);
    using Check = UIPreCheckCampaignEnter;
    // Place 1 is free and the fourth card has no battle yet, so nobody is missed anywhere.
    EXPECT_EQ(Check::SetMemberRule_3v3(1, data().myCards[3]->assetID, map), "");
    EXPECT_EQ(Check::SetMemberRule_3v3(4, "", map), "Somebody has to stay for this battle.");
    // The target place is free here too, but the card comes from place 4, whose battle would be
    // left empty.
    EXPECT_EQ(Check::SetMemberRule_3v3(1, team->member[4], map), "Somebody has to stay for this battle.")
        << "he would leave his own battle";
}

TEST_F(ArenaTest, WhoHasTooFewCompanionsForThreeBattlesCanStillLeave) {
    enterLobby();
    while (data().myCards.count() > 2) data().myCards.removeAt(2);
    // Without this a saved team could fill the places, although only two cards remain for three
    // battles.
    data().myTeams = kEmpty;
    LobbyMode::OpenUI("prefab", "UI3v3", true, false);
    player::click("toArena");
    player::frames(30);
    EXPECT_FALSE(isShown("prefab_UI3v3"));
    EXPECT_FALSE(isShown("prefab_TeamPanel"));
    // The counts are unsigned, so a sum of zero means that neither request was sent.
    EXPECT_EQ(asked("UpdateTeam") + asked("GetPVPInfo"), 0u);
    player::click("settings");
}

TEST_F(ArenaTest, WhoLeavesTeamsUnfinishedIsToldOnceAndCanGo) {
    enterLobby();
    // One card is too few for three battles, so the page has to propose others beside it.
    const auto chosen = New<Team>(0, List<Text>{data().myCards[0]->assetID});
    chosen->setType("player3v3");
    data().KeepTeam(chosen);
    LobbyMode::OpenUI("prefab", "UI3v3", true, false);
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIPreCheckCampaignEnter"); }, 5));
    player::frames(30);
    const auto proposed = data().GetInit3v3Team("player3v3");
    EXPECT_EQ(proposed->member[0], data().myCards[0]->assetID) << "whoever has a place keeps it";
    // Only battles without anybody receive a companion: places 4 and 8 are filled, while place 1
    // stays free because place 0 already holds someone for that battle.
    EXPECT_TRUE(proposed->member[1].empty() && !proposed->member[4].empty() && !proposed->member[8].empty());
    // Cuts the proposal back to a single member, which makes the teams unfinished again.
    proposed->member = {data().myCards[0]->assetID};
    // The first Escape must keep the page open, and the second must let the player go without
    // saving anything.
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(isShown("prefab_UIPreCheckCampaignEnter"));
    player::key(Key::Escape), player::frames(60);
    EXPECT_FALSE(isShown("prefab_UIPreCheckCampaignEnter"));
    EXPECT_FALSE(isShown("prefab_UI3v3"));
    EXPECT_EQ(asked("UpdateTeam"), 0u);
}

TEST_F(ArenaTest, MidnightLeadsThroughANewDayBackToFreeOpponents) {
    enterLobby();
    player::click("arena");
    player::click("playercpu");
    ASSERT_TRUE(player::waitFor([] { return isShown("refreshFreeHint"); }));
    // Two confirmed refreshes are enough to make the hint about free ones disappear.
    for (int i = 0; i < 2; i++) {
        player::click("uiRefreshBtn");
        player::click("yesBtn");
        player::frames(60);
    }
    EXPECT_FALSE(isShown("refreshFreeHint"));
    // Exactly one day in seconds (86400), so one midnight lies between, at whatever hour the test
    // runs.
    server.shiftClock(24 * 3600);
    // Makes the client ask for the time again, as the shift happened on the server.
    ServerClock::SyncServerTime();
    player::frames(60);
    // Going on with a page of the day before has to end at the start screen, from where the lobby
    // is entered anew.
    player::click("fight"), player::click("goButton");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("ok"), isShown("StartButton"); }, 60));
    reachLobby();
    player::click("arena");
    player::click("playercpu");
    EXPECT_TRUE(player::waitFor([] { return isShown("refreshFreeHint"); }));
}

// Hands over other belongings than the veteran's, for the visit that still has its story to tell.
struct FirstArenaTest : ArenaTest {
    FirstArenaTest() : ArenaTest("") {}
};

TEST_F(FirstArenaTest, TheFirstVisitTellsItsStoryOnce) {
    enterLobby();
    LobbyMode::OpenUI("prefab", "UIPvP", true, false);
    // Waits first for the story to run and then for its flag, so a flag that was set without any
    // story would not pass.
    EXPECT_TRUE(player::waitFor([] { return EventMode::eventRunning(); }, 5));
    EXPECT_TRUE(player::waitFor([] { return data().HasFlag("FirstArenaEventEnd"); }));
}
