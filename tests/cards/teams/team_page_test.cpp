/*
 * Drives the page where teams are put together, on a veteran's account, and compares the client's
 * team with the one on the server. Teams are written as short strings, members before the slash
 * and memories after it, so that one comparison covers who stands where. A change goes from the
 * page to the client's data and on to the server, and faults set on UpdateTeam show what remains
 * when that fails. The later tests lend a helper the fourth place, for which the player's own
 * member has to step out and may come back.
 */
#include <thread>

#include "battle/battle_data_cache.h"
#include "cards/card_selector.h"
#include "cards/teams/auto_team.h"
#include "cards/teams/chosen_helper.h"
#include "cards/teams/ui_member.h"
#include "cards/teams/ui_team_for_independent.h"
#include "cards/teams/ui_team_for_normal.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/benefit.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/team.h"
#include "net/user_info.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

struct TeamPageTest : RoadTest {
    TeamPageTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::frames(120);  // until the black has gone
        // The ids share what stands before their last underscore, and any card will do to learn
        // it. Without an underscore rfind gives npos, npos + 1 is 0, and the prefix is empty.
        for (const auto& card : ClientData::instance->myCards) {
            const std::string& id = card->assetID;
            prefix = id.substr(0, id.rfind('_') + 1);
        }
    }
    // Without types the page offers more than one kind of team, and nextTeamTypeBtn leads from one
    // to the next.
    void open(const List<Text>& types = nullptr) {
        page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
        page->Setup(types);
        player::frames(30);
    }
    // "c1 c2 - -/m1 - - -"
    std::string shortened(const List<Text>& ids) const {
        std::string all;
        // An empty place becomes "-", so the position in the string is the position in the team.
        // The prefix is cut off by its length, without a check that the id begins with it. An
        // empty list gives an empty string.
        for (const Text& id : ids) all += (all.empty() ? "" : " ") + (id.empty() ? "-" : id.substr(prefix.size()));
        return all;
    }
    std::string team(const char* type = "normal", int id = 0) const {
        const auto team = ClientData::instance->GetTeam(type, id);
        return shortened(team->member) + "/" + shortened(team->memoryCard);
    }
    // The same as the server has it.
    std::string savedTeam(int id = 0) {
        // Looks into the server's account and not into ClientData, so it also shows when the two
        // differ.
        const auto account = server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
        for (const JsonValue& team : account->list("team")) {
            if (team["type"].text() != "normal" || team["id"].integer() != id) continue;
            const auto saved = json::read<Shared<Team>>(json::write(team));
            return shortened(saved->member) + "/" + shortened(saved->memoryCard);
        }
        // Differs from "/", which is a team that exists and has nobody in it.
        return "";
    }
    // Goes past the page straight to the server, as another device would. The team is made without
    // memories, so it also takes away those that were saved before.
    void saveElsewhere(int number, const List<Text>& members) {
        const auto team = New<Team>(number, members);
        team->setType("normal");
        ASSERT_FALSE(call("UpdateTeam", {{"team", team}})->IsFailed);
    }
    // Opens the list of helpers and takes the one whose button comes up. With "Go without" the
    // same list is left with no helper. A failed ASSERT ends this function alone; the test itself
    // goes on.
    void borrow(const char* button = "applyBtn") {
        player::click("supportBtn");
        ASSERT_TRUE(player::waitFor([] { return isShown("applyBtn"); }));
        player::click(button), settle();
    }
    void pick(const char* card) {
        const Text id = prefix + card;
        // Returns right after the click, so no tile is touched once the choice may have changed
        // the list.
        for (auto* const tile : tiles())
            if (tile->thisAsset && tile->thisAsset->assetID == id) return player::click(tile->object()), settle();
        FAIL() << card << " is not offered";
    }
    std::string offered() const {
        std::vector<std::string> all;
        for (auto* const tile : tiles()) all.push_back(tile->thisAsset->assetID.substr(prefix.size()));
        // Sorted, so that the tests do not depend on the order in which the cards are shown.
        std::ranges::sort(all);
        std::string text;
        for (const auto& id : all) text += (text.empty() ? "" : " ") + id;
        return text;
    }
    // Who of the offered cards is in the team.
    std::string places() const {
        std::vector<std::string> all;
        for (auto* const tile : tiles())
            if (tile->correctTeamHint->object().isActiveInScene())
                all.push_back(tile->thisAsset->assetID.substr(prefix.size()) + " " + tile->correctTeamHint->text());
        std::ranges::sort(all);
        std::string text;
        for (const auto& one : all) text += (text.empty() ? "" : ", ") + one;
        return text;
    }
    static void settle() { player::frames(60); }
    // Tiles that are hidden or have no card are left out, so callers may read thisAsset unchecked.
    // Without a picker the list is empty. The pointers hold only as long as the tiles do, so ask
    // again after each change.
    std::vector<UICard*> tiles() const {
        std::vector<UICard*> all;
        const Ref<Object> picker = LobbyMode::instance->GetUI("prefab", "CardSelector");
        if (!picker) return all;
        picker->eachInChildren<UICard>([&](UICard& tile) {
            if (tile.object().isActiveInScene() && tile.thisAsset) all.push_back(&tile);
        });
        return all;
    }
    Text id(const char* card) const { return prefix + card; }

    std::string prefix;
    Ref<UITeamForNormal> page;
};

}  // namespace

TEST_F(TeamPageTest, MembersChangePlacesWithTheirMemories) {
    open({"normal"});
    takePicture("team");
    ASSERT_EQ(team(), "c1 c2 c3 -/m1 - - -");
    player::click("place2"), settle();
    EXPECT_EQ(offered(), "c1 c3 c4 c5 c6") << "not who stands there";
    EXPECT_EQ(places(), "c1 Leader, c3 Mate 2");
    pick("c1");
    // c1 was in the team already, so the two swap: c2 goes to the first place, and m1 follows c1
    // to the second.
    EXPECT_EQ(team(), "c2 c1 c3 -/- m1 - -");
    player::click("place2"), settle();
    player::click("removeOneBtn"), settle();
    EXPECT_EQ(team(), "c2 - c3 -/- - - -") << "the memory goes with its member";

    // As the server has it, after a new start too.
    restart(), reachStart(), reachLobby();
    EXPECT_EQ(team(), "c2 - c3 -/- - - -");
}

TEST_F(TeamPageTest, HelpIsThereForWhoAsks) {
    open({"normal"});
    EXPECT_FALSE(isShown("prefab_TutorialPage")) << "it does not open by itself";
    player::click("help"), settle();
    EXPECT_TRUE(isShown("prefab_TutorialPage"));
}

TEST_F(TeamPageTest, SomebodyAlwaysLeads) {
    open({"normal"});
    player::click("place1"), settle();
    EXPECT_FALSE(isShown("removeOneBtn"));
    pick("c4");
    // c4 was not in the team and takes over the place as it is, m1 included.
    EXPECT_EQ(team(), "c4 c2 c3 -/m1 - - -");
    // The first place has no button to remove its member, so the callback is called directly to
    // reach the rule behind it.
    page->SelectCardCB(CardData::Type::Unit, 0, nullptr);
    EXPECT_EQ(message(), Caption::Get("2_lobby_choose_team_leaderCantEmpty"));
    page->SelectCardCB({id("c2"), id("c2")});
    player::frames(5);
    EXPECT_EQ(message(), Caption::Get("2_lobby_choose_team_cantChooseSameCard"));
    // A list with the same card twice is refused as a whole, and no part of it is taken over.
    EXPECT_EQ(team(), "c4 c2 c3 -/m1 - - -");
}

TEST_F(TeamPageTest, WhoStaysMovesUpWhenTheLeaderGoes) {
    open({"normal"});
    page->SelectCardCB(CardData::Type::MemoryCard, 1, id("m2")), settle();
    ASSERT_EQ(team(), "c1 c2 c3 -/m1 m2 - -");
    player::click("changeAllBtn"), settle();
    // c1 is already chosen, so this tap takes the card out.
    pick("c1");
    player::click("okBtn"), settle();
    // m1 goes with c1. c2 moves from the second place to the first and brings m2 along.
    EXPECT_EQ(team(), "c2 c3 - -/m2 - - -");
}

TEST_F(TeamPageTest, TheBestTeamKeepsItsMemoriesWhereNoneGoAlong) {
    page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(1, 1);
    quest->pointObject = kEmpty;
    page->SetupByQuest(quest);
    page->Setup({"normal"}), player::frames(30);
    player::click("autoTeamBtn"), player::frames(30);
    player::click("fillTeam"), settle();
    // c1 moves to the third place and m1 goes with it. No memory is chosen for the others, though
    // m2 would be there.
    EXPECT_EQ(team(), "c5 c2 c1 c3/- - m1 -");
}

TEST_F(TeamPageTest, AQuestBringsASceneOfItsOwn) {
    page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(1, 1);
    quest->previewTeamBG = "prefab/Picture_nori";
    page->SetupAbountMapInfo(quest, nullptr);
    page->Setup({"normal"}), player::frames(30);
    EXPECT_TRUE(isShown("bgTexture"));
    player::key(Key::Escape), player::frames(30);
    open({"normal"});
    EXPECT_FALSE(isShown("bgTexture")) << "it was the quest's";
}

TEST_F(TeamPageTest, WhatTheServerRefusesIsUndone) {
    open({"normal"});
    server.faults.add("refuse=-1:Not now.@UpdateTeam");
    page->SelectCardCB({id("c5"), id("c4")}, {id("m2")});
    // The refusal comes with the reply, so the message has to be waited for.
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_NE(message().find("Not now."), std::string::npos);
    EXPECT_EQ(team(), "c1 c2 c3 -/m1 - - -");
    player::click("ButtonOK"), settle();
    EXPECT_TRUE(page->isOn());

    // Saved, though the reply is lost: the player sees what the server has.
    server.faults.add("half@UpdateTeam");
    page->SelectCardCB({id("c5"), id("c4")}, {id("m2")});
    settle();
    EXPECT_EQ(message(), "");
    EXPECT_TRUE(page->isOn());
    EXPECT_EQ(team(), "c5 c4 - -/m2 - - -");

    // Not saved, as far as anybody knows.
    server.faults.add("status=500@UpdateTeam");
    // c1 differs from the saved c5, so a team wrongly kept on the client would show below.
    page->SelectCardCB({id("c1"), id("c4")}, {id("m2")});
    player::click("ButtonOK");
    // After a refusal the page stays open, but here nobody can tell what the server has, so it
    // closes.
    EXPECT_TRUE(player::waitFor([&] { return !page->isOn(); }));
    EXPECT_EQ(team(), "c5 c4 - -/m2 - - -");
}

TEST_F(TeamPageTest, WhoeverHasLeftMeanwhileHoldsUpNoOtherChange) {
    open({"normal"});
    saveElsewhere(0, {id("c1"), id("c2"), id("c4")});
    Player& account = *server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
    // Taken from the server's account alone. The client still has c3, both as a card and in the
    // team.
    account.list("card").removeIf([&](const JsonValue& card) { return card["assetID"].text() == id("c3"); });
    const auto leave = [] { player::click("place2"), player::click("removeOneBtn"); };
    // This first try still sends c3 along and ends in a message. Afterwards the client holds the
    // server's team, c1 c2 c4, and so the second try can take c2 out of it.
    leave(), player::click("ButtonOK"), settle();
    EXPECT_EQ(team(), savedTeam());
    leave(), settle();
    EXPECT_EQ(savedTeam(), "c1 - c4 -/- - - -") << message();
}

// Entries of campaigns save what was chosen once, at the end.
TEST_F(TeamPageTest, WhatIsRefusedAtTheEndIsForgotten) {
    open({"normal"});
    // From here on changes stay on the client until Save sends them.
    page->skipUpdateTeammate = true;
    page->SelectCardCB({id("c5"), id("c4")}), settle();
    EXPECT_EQ(team(), "c5 c4 - -/m1 - - -");
    server.faults.add("refuse=-1@UpdateTeam");
    bool isDone = false;
    page->Save([&] { isDone = true; });
    player::click("ButtonOK");
    // The callback has to come after a refusal as well, or whoever waits for Save would never go
    // on.
    EXPECT_TRUE(player::waitFor([&] { return isDone; }));
    EXPECT_EQ(team(), "c1 c2 c3 -/m1 - - -");
}

// On the way to a quest the hall is hidden, and stays so.
TEST_F(TeamPageTest, ALookAtAMemberLeadsBackToTheTeam) {
    LobbyMode::instance->SwitchLobbyUI(false);
    open({"normal"});
    page->Members[1]->OnLongPress(), settle();
    EXPECT_FALSE(page->isOn());
    player::key(Key::Escape), settle();
    EXPECT_TRUE(page->isOn());
    EXPECT_FALSE(isShown("hallRoot"));
}

TEST_F(TeamPageTest, ALookAtSomebodyLeadsBackToTheChoice) {
    open({"normal"});
    player::click("place2"), settle();
    // Held for 40 frames before it is let go, which makes it a long press and not a choice.
    Hand::press(Hand::placeOf(tiles()[0]->object())), player::frames(40), Hand::release(), settle();
    EXPECT_FALSE(page->isOn());
    player::key(Key::Escape), settle();
    // The picker must still know that it was opened for the second place, for that is where c4 has
    // to land.
    pick("c4");
    EXPECT_EQ(team(), "c1 c4 c3 -/m1 - - -");
}

TEST_F(TeamPageTest, TheBestTeamIsOneCardForEachCharacter) {
    open({"normal"});
    player::click("autoTeamBtn"), player::frames(30);
    takePicture("best_team");
    player::click("UIToggleMagic");
    player::click("moon");
    player::frames(5);
    player::click("fillTeam"), settle();
    EXPECT_EQ(team(), "c3 c6 c2 c1/m1 m2 - -") << "c2 has the better gear";

    // Memories may have a limit of their own; a cheaper one still fits.
    const auto cost = [](int memory, int amount) { CardData::GetInstance()->GetDataInfo(memory)->baseCost = amount; };
    // With a limit of 5, m1 at 6 is too expensive by itself. m2 at 4 fits, and takes the first
    // place that m1 had before.
    cost(ownedCard(id("m1"))->id, 6), cost(ownedCard(id("m2"))->id, 4);
    LobbyMode::instance->GetUI("prefab", "TeamAuto")->get<AutoTeam>()->memoryCardCostMax = 5;
    player::click("autoTeamBtn"), player::frames(30);
    player::click("fillTeam"), settle();
    EXPECT_EQ(team(), "c3 c6 c2 c1/m2 - - -");
}

// Looking at teams changes none, not even one that the server has not sent.
TEST_F(TeamPageTest, EveryTypeHasPlacesOfItsOwn) {
    const int teams = ClientData::instance->myTeams.count();
    open();
    for (int i = 0; i < 4; i++) player::click("nextTeamTypeBtn"), player::frames(30);
    takePicture("team_three");
    // Three battles with four places each, kept in one list.
    EXPECT_EQ(page->memberMax(), 12);
    EXPECT_EQ(ClientData::instance->myTeams.count(), teams);
    // In the second battle place1 is index 4 of the list, since the first battle has 0 to 3. So c5
    // is fifth in the string.
    player::click("wave2"), player::frames(20);
    player::click("place1"), settle();
    pick("c5");
    EXPECT_EQ(team("player3v3"), "- - - - c5 - - - - - - -/- - - - - - - - - - - -");

    player::click("autoTeamBtn"), player::frames(30);
    player::click("fillTeam"), settle();
    // Each battle needs somebody in its first place, not just the team as a whole.
    for (const size_t lead : {0, 4, 8})
        EXPECT_FALSE(ClientData::instance->GetTeam("player3v3", 0)->member[lead].empty()) << "battle " << lead / 4;

    // Must come before the page turns to that type, which then has to show four empty places
    // without a team behind them.
    ClientData::instance->myTeams.removeIf([](const auto& team) { return team->type() == "worldboss"; });
    player::click("lastTeamTypeBtn"), player::frames(30);
    EXPECT_EQ(page->memberMax(), 4);
    player::click("place2"), settle();
    pick("c2");
    EXPECT_EQ(team("worldboss"), "- c2 - -/- - - -");
    player::key(Key::Escape), player::frames(30);
    EXPECT_FALSE(page->isOn());
}

TEST_F(TeamPageTest, TheTeamsOfSeveralBattlesStandSideBySide) {
    page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    page->SetupByQuest(BattleMapData::GetInstance()->GetDataInfo(10, 0));
    page->Setup({"player3v3"}), player::frames(30);
    EXPECT_FALSE(isShown("ready2"));
    // The third place of the second battle: 4 + 2 = index 6.
    player::click("two3"), settle();
    pick("c5");
    EXPECT_EQ(team("player3v3"), "- - - - - - c5 - - - - -/- - - - - - - - - - - -");
    // The mark of a battle appears once somebody stands in it; before the choice it was hidden.
    EXPECT_TRUE(isShown("ready2"));
    // The same page is used again, so what the quest with several battles had set up must give way
    // to the usual four places.
    page->SetupByQuest(BattleMapData::GetInstance()->GetDataInfo(1, 1));
    page->Setup({"normal"}), player::frames(5);
    EXPECT_TRUE(isShown("place1") && !isShown("two3"));
}

TEST_F(TeamPageTest, ALimitOfTheCostLeavesOutWhoIsTooExpensive) {
    open({"normal"});
    page->SetupFriendStatus(false, 44, nullptr);  // 10 + 10 + 12 are there, 12 are left
    player::click("place4"), settle();
    // c2 and c3 are in the team already and would only move. Of the others, c5 alone fits into the
    // 12 that are left.
    EXPECT_EQ(offered(), "c2 c3 c5");
    player::key(Key::Escape), player::frames(20);
    page->SetupFriendStatus(false, 34, nullptr);
    player::click("autoTeamBtn"), player::frames(30);
    player::click("fillTeam"), settle();
    EXPECT_EQ(team(), "c5 c2 c1 -/m2 m1 - -") << "32 of 34";
}

TEST_F(TeamPageTest, AHelperTakesTheLastPlaceUntilSomebodyElseDoes) {
    open({"normal"});
    page->SetupFriendStatus(true, -1, nullptr);
    page->SelectCardCB(CardData::Type::Unit, 3, id("c4")), settle();
    player::click("supportBtn");
    ASSERT_TRUE(player::waitFor([] { return isShown("applyBtn"); }));
    player::frames(60);
    takePicture("helper");
    player::click("applyBtn"), settle();
    takePicture("team_helper");
    // c4 had to leave the fourth place. The helper is shown there but is not part of the team,
    // neither here nor in what is saved.
    EXPECT_EQ(team(), "c1 c2 c3 -/m1 - - -");
    const auto& lent = page->Members[3]->card;
    ASSERT_NE(lent->thisAsset, nullptr);
    const auto festival = New<Benefit>();
    // The benefit names the helper's card as well as c1, so a missing icon on the helper can only
    // be due to being lent.
    festival->paramArray4 = {lent->thisAsset->id, ownedCard(id("c1"))->id};
    ClientData::instance->benefit = {festival};
    page->SetupBonusForMember(1, 1), page->SelectSupporterCB(BattleDataCache::supporterUID), settle();
    EXPECT_TRUE(page->Members[0]->card->bonusIconHint->active());
    EXPECT_FALSE(lent->bonusIconHint->active()) << "only one's own bring it";
    player::click("place4"), settle();
    pick("c5");
    EXPECT_EQ(team(), "c1 c2 c3 c5/m1 - - -");
    EXPECT_EQ(page->Members[3]->card->thisAsset->assetID, id("c5"));
}

TEST_F(TeamPageTest, AHelperStaysWhateverBecomesOfTheReply) {
    open({"normal"});
    page->SetupFriendStatus(true, -1, nullptr);
    // With c4 in the fourth place, borrowing has to change the team and thus to call UpdateTeam,
    // where the fault waits.
    page->SelectCardCB({id("c1"), id("c2"), id("c3"), id("c4")}), settle();
    server.faults.add("half@UpdateTeam");
    borrow();
    EXPECT_EQ(savedTeam(), "c1 c2 c3 -/m1 - - -");
    // The server has made room for the helper though its reply was lost, so the helper may stay.
    EXPECT_TRUE(isShown("supportUsingHint"));

    server.faults.add("refuse=-1@UpdateTeam");
    player::click("place4"), settle(), pick("c5");
    player::click("ButtonOK"), settle();
    EXPECT_EQ(team(), "c1 c2 c3 -/m1 - - -");
    EXPECT_TRUE(isShown("supportUsingHint")) << "nobody has taken the place";
}

TEST_F(TeamPageTest, WhoeverMadeRoomForAHelperComesBack) {
    // The team that has to be there in the end, on both sides. Unless a way says otherwise, c4 and
    // m2 are back in the fourth place.
    struct Way {
        const char* name;
        std::function<void()> go;
        const char* team = "c1 c2 c3 c4/m1 - - m2";
    };
    const auto again = [this] { restart(), reachStart(), reachLobby(); };
    // Only what still fits comes back. c4 stays out if c5 has the fourth place or c4 already
    // stands elsewhere. After the change on another device c5 keeps the lead, and just the fourth
    // place is filled again.
    const Way ways[] = {
        {"without a helper", [this] { borrow("Go without"); }},
        {"another team", [this] { page->NextTeam(), settle(); }},
        {"the next start", again},
        {"a refusal, and the next start",
         [&] {
             server.faults.add("refuse=-1@UpdateTeam");
             borrow("Go without");
             EXPECT_EQ(team(), "c1 c2 c3 -/m1 - - -") << "nothing is shown that the server does not have";
             again();
         }},
        {"somebody else in his place", [&] { player::click("place4"), settle(), pick("c5"), again(); },
         "c1 c2 c3 c5/m1 - - -"},
        {"a change on another device, which stays",
         [&] { saveElsewhere(0, {id("c5"), id("c2"), id("c3"), ""}), borrow("Go without"); }, "c5 c2 c3 c4/- - - m2"},
        {"another place for him", [&] { player::click("place2"), settle(), pick("c4"), again(); },
         "c1 c4 c3 -/m1 - - -"},
        {"another place for his memory",
         [&] {
             // m2 now lies in the second place and cannot be in two, so c4 comes back without it.
             page->SelectCardCB(CardData::Type::MemoryCard, 1, id("m2")), settle();
             again();
         },
         "c1 c2 c3 c4/m1 m2 - -"},
    };
    // A way may restart the game or leave changes behind, so each turn sets up the same full team
    // and lends the fourth place again.
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        BattleDataCache::ClearSetting();
        ClientData::instance->UpdateTeam("normal", 0);
        open({"normal"});
        page->SetupFriendStatus(true, -1, nullptr);
        page->SelectCardCB({id("c1"), id("c2"), id("c3"), id("c4")}, {id("m1"), "", "", id("m2")}), settle();
        borrow();
        ASSERT_EQ(savedTeam(), "c1 c2 c3 -/m1 - - -");
        way.go();
        EXPECT_EQ(team(), way.team);
        EXPECT_EQ(savedTeam(), way.team);
    }
}

TEST_F(TeamPageTest, WhoeverMadeRoomIsNotForgottenInANewSeason) {
    open({"normal"});
    page->SetupFriendStatus(true, -1, nullptr);
    page->SelectCardCB({id("c1"), id("c2"), id("c3"), id("c4")}), settle();
    borrow();
    // A reply written by hand: the server's own code does not run, and its team keeps the fourth
    // place empty.
    server.replyWith("UpdateTeam", R"({"errorCode":0,"reLogin":true,"result":"A new season has begun."})");
    borrow("Go without");
    EXPECT_EQ(message(), "A new season has begun.");
    EXPECT_EQ(team(), savedTeam());
    // Counted before the restart, so that one more UpdateTeam shows that c4 was remembered and is
    // asked for again.
    const size_t tries = server.received("UpdateTeam").size();
    restart(), reachStart();
    player::click("StartButton");
    // The button may come late or not at all, so it is tried in each round. The comma makes the
    // comparison the result.
    EXPECT_TRUE(player::waitFor(
        [&] { return player::tryClick("GoNextSceneButton"), server.received("UpdateTeam").size() > tries; }));
}

// Choosing a team tells the server, too, and that may take its time.
TEST_F(TeamPageTest, TheLastChangeIsTheOneThatStays) {
    open({"normal"});
    page->NextTeam(), settle();
    page->SelectCardCB({id("c1"), id("c2")}), settle();
    page->LastTeam(), settle();
    server.faults.add("slow=0.4@UpdateTeam");
    // Two frames are too few for the delayed reply, so the change below is made while the choice
    // of the team is still on its way.
    page->NextTeam(), player::frames(2);
    page->SelectCardCB({id("c5"), id("c4")});
    ASSERT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
    // Outlasts the delay of 0.4, so that an older request that comes last would have done its harm
    // by now.
    std::this_thread::sleep_for(std::chrono::milliseconds(600));
    EXPECT_EQ(savedTeam(1), "c5 c4 - -/- - - -");
}

TEST_F(TeamPageTest, ChoosingATeamChangesNothingInIt) {
    open({"normal"});
    saveElsewhere(1, {id("c3"), id("c5")});
    page->NextTeam(), settle();
    // Two members and nothing after the slash is the form in which it was saved above. Had the
    // page written it back, this would look different.
    EXPECT_EQ(savedTeam(1), "c3 c5/");
    EXPECT_EQ(team("normal", 1), savedTeam(1));
}

TEST_F(TeamPageTest, AnOlderFetchUndoesNoChange) {
    open({"normal"});
    page->SelectCardCB({id("c1"), id("c2"), id("c3")}), settle();
    server.faults.add("late=1@GetUserData");
    bool hasCome = false;
    // Asked for before the change below, so its reply may carry the team with c2 in it.
    ServerAPI::GetUserData({"Team"}, true, false, [&] { hasCome = true; }, true);
    page->SelectCardCB({id("c1"), id("c5"), id("c3")});
    EXPECT_TRUE(player::waitFor([&] { return savedTeam() == "c1 c5 c3 -/m1 - - -"; }));
    // The change must be saved while the older reply is still out, or the test would not show the
    // case it is meant for.
    ASSERT_FALSE(hasCome);
    ASSERT_TRUE(player::waitFor([&] { return hasCome; }));
    EXPECT_EQ(team(), "c1 c5 c3 -/m1 - - -");
    page->SelectCardCB(CardData::Type::Unit, 2, id("c4")), settle();
    // c5 is still there, so this change was built on the newer team and not on the one fetched.
    EXPECT_EQ(savedTeam(), "c1 c5 c4 -/m1 - - -");
}

TEST_F(TeamPageTest, AMemoryFollowsItsCompanion) {
    open({"normal"});
    page->SelectCardCB({id("c1"), id("c2"), id("c3")}, {id("m1"), id("m2")}), settle();
    page->SelectCardCB({id("c5"), id("c3"), id("c2"), id("c4")}), settle();
    // c5 takes c1's place and with it m1. c2 carries m2 from the second place to the third, while
    // c3 had no memory and brings none.
    EXPECT_EQ(team(), "c5 c3 c2 c4/m1 - m2 -") << "who comes in another's place takes over the memory";
}

TEST_F(TeamPageTest, AHelperIsOnlyThereWhereThePlaceIsFree) {
    open({"normal"});
    page->SetupFriendStatus(true, -1, nullptr);
    borrow();
    EXPECT_TRUE(isShown("supportUsingHint"));
    EXPECT_NE(page->supportUsingHint->text().find(ChosenHelper(nullptr).owner->name), std::string::npos);
    page->memberMemoryCards[3]->Exchange(), settle();
    EXPECT_FALSE(isShown("removeOneBtn")) << "the helper's memory is not the player's to change";

    page->NextTeam(), settle();
    // The second team gets a fourth member of its own, so there is no room for a helper when the
    // page turns to it.
    page->SelectCardCB({id("c1"), id("c2"), id("c3"), id("c4")}), settle();
    page->LastTeam(), settle();
    borrow();
    page->NextTeam(), settle();
    EXPECT_EQ(page->Members[3]->card->thisAsset->assetID, id("c4"));
    EXPECT_EQ(BattleDataCache::supporterUID, "") << "the one who is shown fights";
    EXPECT_FALSE(isShown("supportUsingHint"));

    server.faults.add("refuse=-1@UpdateTeam");
    borrow();
    // The refusal leaves c4 in the fourth place, and so the helper is not taken either.
    EXPECT_EQ(team("normal", 1), "c1 c2 c3 c4/- - - -");
    EXPECT_EQ(BattleDataCache::supporterUID, "") << "the place was not given free";
}
