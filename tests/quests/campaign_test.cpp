/*
 * Follows the campaigns from their doors in the hall to their pages, maps, battles and back. The
 * fixture logs in while it is constructed, so every test begins in the lobby. Tests then tap doors
 * or open pages by command, wait in settle until loading has ended, and compare what is shown with
 * the client's data and the server's list of requests. Faults on the server, edited campaign data
 * and a shifted clock supply the unusual cases. Long stretches such as battles are passed by
 * playUntil, which taps whatever leads on.
 */
#include "battle/battle_data_cache.h"
#include "core/client_config.h"
#include "engine/records/json.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_webview_button.h"
#include "lobby/points/ui_recover_point_button.h"
#include "net/benefit.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/gift.h"
#include "net/item.h"
#include "net/ranking.h"
#include "net/server_api.h"
#include "quests/campaigns/bonus_cards.h"
#include "quests/campaigns/campaign_button.h"
#include "quests/campaigns/lobby_campaign_ui.h"
#include "quests/campaigns/ui_worldboss_info.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"
#include "quests/ranking/ui_rank_info.h"
#include "tests/support/road.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"

namespace {

struct CampaignTest : RoadTest {
    CampaignTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    // The first five frames let the last tap send its request. Without them the count could still
    // be zero and the wait would end too soon. The last five let the page take in the answer.
    static void settle() {
        player::frames(5);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
        player::frames(5);
    }
    // Opens a campaign's page by command, with the prefab named in the client's campaignInfo. The
    // key must be present there, as the entry is used unchecked.
    static void go(const char* key) {
        CommandData command(CommandType::CAMPAIGN_UI, -1, -1);
        const auto campaign = ClientData::instance->campaignInfo.get(key);
        command.strParam1 = campaign->uiPrefabBundle, command.strParam2 = campaign->uiPrefabAsset;
        command.strParam3 = key;
        CommandManager::Execute(command);
        settle();
    }
    // Needs the page to exist already, since both the page and the component found in it are
    // dereferenced.
    static UICampaignInfo& page(const char* name) {
        return *LobbyMode::instance->GetUI("prefab", name)->getInChildren<UICampaignInfo>();
    }
    int asked(const char* function) const { return int(server.received(function).size()); }
    // Taps whatever leads on until the condition holds.
    static bool playUntil(const std::function<bool()>& isDone, std::initializer_list<const char*> buttons) {
        return player::waitFor(
            [&] {
                // At most one button is tapped in a round, and the earlier in the list goes first.
                // The condition is looked at only after the tap and 20 frames, so even one that
                // holds from the start costs a round.
                for (const char* button : buttons)
                    if (player::tryClick(button)) break;
                player::frames(20);
                return isDone();
            },
            900);
    }
};

}  // namespace

TEST_F(CampaignTest, AFestivalsQuestIsFoughtAndLeadsBackToItsMap) {
    // Lets the battle play itself, since the test only taps the buttons around it.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    player::click("000000_festival");
    settle();
    player::click("btn_enterBattle");
    player::click("enterQuest");
    settle();
    ASSERT_EQ(asked("EnterPVE"), 1);
    // A refusal leaves the page, and the next try is for the same battle.
    server.faults.add("refuse=-1:Not just now.@EnterBattle");
    player::click("goButton");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    player::click("goButton");
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
    // The scene alone is not enough: the player has to arrive at the festival's page and not just
    // in the hall.
    const auto isBack = [] { return isIn("2_Lobby") && isShown("prefab_UIFestival"); };
    ASSERT_TRUE(playUntil(isBack, {"ButtonOK", "ok", "skipBtn", "continueBtn", "bt_backLobbyBtn", "closeBtn"}))
        << Hand::clickable();
    // The button counts only when it can be tapped, that is, when nothing covers it any more.
    ASSERT_TRUE(player::waitFor([] { return Hand::clickable().find("enterQuest") != std::string::npos; }));
    player::click("enterQuest");
    ASSERT_TRUE(player::waitFor([] { return isShown("goButton"); }));
    settle();
    player::click("back");
    player::key(Key::Escape);
    settle();
    // One won battle brings 30 points. Entering the quest a second time and turning back must add
    // nothing.
    EXPECT_EQ(ClientData::GetRanking("festival", 1)->point, 30);
    EXPECT_EQ(ClientData::instance->GetItemAmount(10005), 80 + 9) << "two of the team find more beads";
    EXPECT_TRUE(isShown("btn_activityRankReward"));
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_FALSE(isShown("prefab_UIFestival"));
}

// A run on his trail goes on by itself until the player stops it.
TEST_F(CampaignTest, TheBossIsFoughtAgainAndAgain) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    // With this on, the end of one battle leads into the next without the player.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_loopMode, true);
    player::click("autoCampaign_main");
    settle();
    // A cast to a reference throws if the page carries another component, so a wrong page ends the
    // test here.
    auto& boss = dynamic_cast<UIWorldbossInfo&>(page("UIWorldBoss"));
    EXPECT_EQ(boss.bossHP_now->text(), "2,000,000");
    player::click("btn_enterBattle");
    player::click("goButton");
    // Only ButtonOK is offered. If the run needed a tap on continueBtn to go on, the second battle
    // would never end and the wait would fail.
    ASSERT_TRUE(playUntil([this] { return asked("ExitBattle") == 2; }, {"ButtonOK"})) << Hand::clickable();
    EXPECT_EQ(asked("EnterPVE"), 2);
    // Switched off in the middle of the run, so that it comes to an end and the way back can be
    // tested.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_loopMode, false);
    const auto isBack = [] {
        return isIn("2_Lobby") && isShown("prefab_UIWorldBoss") && !isShown("customBlackBlocker");
    };
    ASSERT_TRUE(playUntil(isBack, {"ButtonOK", "continueBtn", "bt_backLobbyBtn", "closeBtn"})) << Hand::clickable();
    settle();
    // Looked up again, because the lobby was left for the battles since the first reference was
    // taken.
    const auto& again = dynamic_cast<UIWorldbossInfo&>(page("UIWorldBoss"));
    EXPECT_LT(ClientData::instance->GetWBInfo("worldboss")->bossHP, 2000000) << "his wounds stay";
    // A full bar has the value 1, so anything below shows that the page has taken over the lost
    // health.
    EXPECT_LT(again.bossHP->value(), 1);
}

TEST_F(CampaignTest, TheBossComesWithAStoryOnce) {
    // Makes the boss's area look unvisited, so that opening the campaign begins with the story's
    // battle instead of the page.
    ClientData::instance->myQuestProgress.remove("8");
    go("worldboss");
    ASSERT_TRUE(playUntil([this] { return asked("ExitBattle") == 1; }, {"EventMode/tap", "skip", "ButtonYes"}));
    ASSERT_TRUE(playUntil([] { return ClientData::instance->IsPassedBattle(8, 0); }, {"ok", "ButtonOK"}));
    settle();
    go("worldboss");
    EXPECT_TRUE(isShown("prefab_UIWorldBoss"));
    // Still one: the second visit opens the page and starts no further battle.
    EXPECT_EQ(asked("EnterBattle"), 1);
}

TEST_F(CampaignTest, WhatTheServerSendsWrongLeavesTheBossWhereHeWas) {
    go("worldboss");
    struct Case {
        const char *fault, *words;
    };
    // Empty words mean that any message will do. The refusal, in contrast, must be told with the
    // server's own reason.
    for (const auto& [fault, words] :
         {Case{"refuse=-1:He sleeps.@EnterPVE", "The battle could not begin.\nHe sleeps."}, {"half@EnterPVE*4", ""}}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        player::click("btn_enterBattle");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 120));
        if (*words) EXPECT_EQ(message(), words);
        player::click("ButtonOK");
        // Removes what is left of a fault, so the next round meets only its own.
        server.faults.clear();
    }
    // Changes to this row reach the quest that the server sends, as the message below shows.
    const Tables::Row quest = server.tables.quest(8, 1);
    quest.set("maxTurn", "soup");
    player::click("btn_enterBattle");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(message(), "Invalid server quest data.");
    player::click("ButtonOK");
    // The unreadable quest must not have replaced or removed the one the client already had.
    EXPECT_TRUE(BattleMapData::GetInstance()->GetDataInfo(8, 1)) << "the area still has its own quests";
    // With a number in place again, the same page has to lead into the battle.
    quest.set("maxTurn", 12);
    player::click("btn_enterBattle");
    player::click("goButton");
}

TEST_F(CampaignTest, ItsDoorsLeadToWhatItHas) {
    go("festival");
    UICampaignInfo& shown = page("UIFestival");
    EXPECT_TRUE(shown.btn_shop[0]->object().active());
    player::click("entrance_task");
    settle();
    EXPECT_TRUE(isShown("prefab_UITaskPanel"));
    player::key(Key::Escape);
    settle();
    EXPECT_FALSE(isShown("prefab_UITaskPanel"));
    EXPECT_TRUE(isShown("prefab_UIFestival")) << "the way back from its missions";
    player::click("legend");
    player::frames(30);
    EXPECT_TRUE(isShown("legendPages"));
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_FALSE(isShown("legendPages"));
    EXPECT_TRUE(isShown("prefab_UIFestival"));

    // Keeps the page from asking the server when it opens, as the answer would replace the
    // campaigns made up below.
    shown.queryWhenEnable = false;
    // Puts a made-up festival with the given period into the client's data, opens its page again
    // and returns the line about its time.
    const auto looks = [&](const char* begin, const char* end) {
        const auto changed = New<CampaignInfo>();
        changed->dateBegin = begin, changed->dateEnd = end, changed->shops = {0};
        changed->uiPrefabBundle = "prefab", changed->uiPrefabAsset = "UIFestival";
        ClientData::instance->campaignInfo.set("festival", changed);
        go("festival");
        return shown.activityTime->text();
    };
    EXPECT_EQ(looks("2020/1/1", "2021/1/1"), "It is over");
    EXPECT_FALSE(shown.btn_enterBattle->object().active());
    // The points' display goes on running and must not enable the button again after the end.
    player::frames(90);  // the pill counts on
    EXPECT_FALSE(shown.btn_addPoint->object().get<UIButton>()->isEnabled());
    EXPECT_FALSE(shown.btn_shop[0]->object().active());
    EXPECT_EQ(looks("2098/1/1", "2099/1/1"), "It has not begun yet");
    // The period encloses the present, so the date can no longer be the reason for the disabled
    // button.
    looks("2020/1/1", "2099/1/1");
    EXPECT_FALSE(shown.btn_addPoint->object().get<UIButton>()->isEnabled()) << "it has no points of its own";
    ClientData::instance->campaignInfo.remove("festival");
    // Another page is opened first, so the check below does not simply see the festival's old one.
    go("worldboss");
    LobbyMode::OpenUI("prefab", "UIFestival", true, false);
    EXPECT_FALSE(isShown("prefab_UIFestival")) << "there is none";
}

TEST_F(CampaignTest, CompanionsAreFavouredByTheBestOfItsBonuses) {
    const auto festival = ClientData::instance->campaignInfo.get("festival");
    ClientData::instance->benefit = json::read<List<Shared<Benefit>>>(R"([
        {"id":1,"rate":1.2,"paramArray4":[12,13]}, {"id":2,"rate":1.5,"paramArray3":[10005],"paramArray4":[11,12]},
        {"id":3,"rate":9,"paramArray4":[14]}])");
    // Benefit 77 is in no list and must be passed over. Card 12 has 1.2 from the first and 1.5
    // from the second, and keeps 1.5. Card 14 is missing from the result although its rate is 9,
    // because the festival does not name benefit 3.
    festival->benefits = {1, 2, 77};
    std::string cards;
    for (const BonusCard& card : bonusCardsOf(*festival)) cards += format("{0}:{1:0.#} ", card.id, card.rate);
    EXPECT_EQ(cards, "11:1.5 12:1.5 13:1.2 ");
}

TEST_F(CampaignTest, TheHallShowsWhatRunsFirst) {
    auto& campaigns = ClientData::instance->campaignInfo;
    const auto add = [&](const char* key, int order, const char* end) {
        const auto campaign = New<CampaignInfo>();
        campaign->entranceOrder = order, campaign->dateBegin = "2020/1/1", campaign->dateEnd = end,
        campaign->viewDateEnd = "2099/1/1";
        campaigns.set(key, campaign);
    };
    campaigns.clear();
    // Among the running ones the higher order comes first, so nine stands before five. The one
    // that is over goes last in spite of its 50, and the one with order 0 is not listed.
    add("five", 5, "2098/1/1"), add("nine", 9, "2098/1/1"), add("over", 50, "2021/1/1"), add("hidden", 0, "2098/1/1");
    std::string keys;
    for (const Text& key : LobbyCampaignUI::GetActiveCampaignInfoKeysWhichSortByOrder()) keys += key + " ";
    EXPECT_EQ(keys, "nine five over ");

    // Announces the edited data, so that the hall rebuilds its doors within the next frames.
    ClientData::changed();
    player::frames(10);
    EXPECT_TRUE(isShown("000000_five"));
    EXPECT_FALSE(isShown("000000_festival"));
    // Replaces the player's passes with a single one that has run out.
    ClientData::instance->myQualifies = {New<Qualify>(20001, "2021/1/1 0:00")};
    EXPECT_TRUE(LobbyCampaignUI::passes().empty()) << "it has ended";
}

TEST_F(CampaignTest, EachWeekThePlacesArePaidAndAllBeginAnew) {
    // Sends the beginning and the end of a battle straight to the server without playing it, then
    // opens the page again so that the client fetches the new ranking.
    const auto fight = [this] {
        call("EnterBattle", {{"areaID", 2}, {"questID", 1}, {"type", "normal"}, {"teamID", 0}});
        call("ExitBattle", {{"areaID", 2}, {"questID", 1}, {"result", 2}});
        go("festival");
        return ClientData::GetRanking("festival", 1);
    };
    fight();
    EXPECT_EQ(fight()->point, 60);
    // Eight days are longer than a week, so a week's end lies between on whatever day the test
    // runs.
    server.shiftClock(8 * 24 * 3600);
    go("festival");
    EXPECT_EQ(ClientData::GetRanking("festival", 1)->point, 0);
    EXPECT_EQ(ClientData::GetRanking("festival", 1)->rank, 0);
    int paid = 0;
    // Compares only the beginning of the message, because the place that follows is not what is
    // tested.
    for (const auto& gift : ClientData::instance->giftList)
        paid += gift->message.starts_with("Festival of First Lights: you came in at place ");
    EXPECT_EQ(paid, 2);
}

// Each round asks the server what waits there; the helper stays.
TEST_F(CampaignTest, ARunOfBattlesIsAskedForOneByOne) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    go("festival");
    player::click("btn_enterBattle");
    player::click("2_1");
    settle();
    for (const char* const way : {"changeTeam", "supportBtn", "applyBtn", "prefab_TeamPanel/back"})
        player::click(way), settle();
    // A copy taken before the first battle, to compare with what each battle sends.
    const Text helper = BattleDataCache::supporterUID;
    EXPECT_FALSE(helper.empty());
    // Calls the callback for a run of two battles directly, without going through the choice of a
    // number.
    LobbyMode::instance->object().getInChildren<QuestPrepareUIForNormal>()->autoContinuousCB(2);
    // No continueBtn is offered here, so the second battle has to begin by itself.
    ASSERT_TRUE(playUntil([this] { return asked("ExitBattle") == 2; }, {"ButtonOK", "skipBtn"})) << Hand::clickable();
    EXPECT_EQ(asked("EnterPVE"), 2);
    const auto entered = server.received("EnterBattle");
    ASSERT_EQ(entered.size(), 2u);
    // Checks the requests themselves: a helper who is lost after the first round would show up in
    // the second.
    for (const auto& call : entered) EXPECT_EQ(call.param.get("supporterUID").text(), helper);
    const auto isBack = [] { return isIn("2_Lobby") && isShown("prefab_UIFestival"); };
    ASSERT_TRUE(playUntil(isBack, {"ButtonOK", "continueBtn", "bt_backLobbyBtn", "closeBtn"})) << Hand::clickable();
    EXPECT_EQ(asked("ExitBattle"), 2) << "no more than the player wanted";
}

// Only the festival's own quests are its server's business.
TEST_F(CampaignTest, ItsMapLeadsToOrdinaryQuestsToo) {
    go("festival");
    // Leaves only quest 2 as the festival's own. So tapping 2_1 sends no EnterPVE, while 2_2 sends
    // one.
    ClientData::instance->campaignInfo.get("festival")->questIDs = {2};
    player::click("btn_enterBattle");
    player::click("2_1");
    settle();
    EXPECT_EQ(asked("EnterPVE"), 0);
    EXPECT_TRUE(isShown("goButton"));
    player::key(Key::Escape);
    player::frames(30);
    player::click("2_2");
    settle();
    EXPECT_EQ(asked("EnterPVE"), 1);
    // The first Escape leads from the quest to the map, the second from the map to the festival's
    // page.
    player::key(Key::Escape);
    player::frames(30);
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_TRUE(isShown("btn_activityRankReward")) << "back to the festival's page";
}

TEST_F(CampaignTest, TheHallRecommendsWhatCanBeBought) {
    std::string offers;
    for (const auto& offer : LobbyCampaignUI::recommended()) offers += offer->displayContent + " ";
    EXPECT_EQ(offers, "Ticket bundle ");
    player::frames(10);
    // The offer from the list opens the cashier's card for itself, whereas spPack further down
    // opens the cashier's whole page.
    player::click("000000_offer10");
    settle();
    EXPECT_TRUE(isShown("prefab_UICashierCard"));
    player::key(Key::Escape);
    settle();
    player::click("spPack");
    settle();
    EXPECT_TRUE(isShown("prefab_UICashier"));
}

TEST_F(CampaignTest, NewsTakeNoTapAwayFromTheHallsDoors) {
    player::frames(10);
    // The finger goes down, the data changes and the hall is refreshed, and only then does the
    // finger lift. If the refresh replaced the door under the finger, the release would find
    // nothing to tap.
    player::press(1, "000000_20001");
    ClientData::changed(), player::frames(5);
    player::lift(1), settle();
    EXPECT_TRUE(isShown("extraPanelRoot"));
}

TEST_F(CampaignTest, ThePageOfAllThatIsOnTellsWhatAndUntilWhen) {
    // This pass has not ended yet, so it must have a door of its own on the page.
    ClientData::instance->myQualifies = {New<Qualify>(20001, "2098/1/1 0:00")};
    LobbyMode::OpenUI("prefab", "UIAllEvents", true, false);
    settle();
    int doors = 0;
    // Written for two types of door, which both have displayMsg and restTime. Doors that are not
    // active in the scene are left out of the count.
    const auto check = [&](const auto& door) {
        if (!door.object().isActiveInScene()) return;
        doors++;
        EXPECT_FALSE(door.displayMsg->text().empty()) << door.object().name();
        EXPECT_FALSE(door.restTime->text().empty()) << door.object().name();
    };
    Object& page = *LobbyMode::instance->GetUI("prefab", "UIAllEvents");
    page.eachInChildren<CampaignButton>(check);
    page.eachInChildren<OpenWebviewButton>(check);
    // The seven doors are counted over both types together, so a missing one is noticed whichever
    // type it has.
    EXPECT_EQ(doors, 4 + 1 + 2) << "campaigns, the pass, a pack and an offer";
}

TEST_F(CampaignTest, WithoutItsQuestsTheFestivalGoesOn) {
    go("festival");
    server.faults.add("refuse=-10@GetAreaListAndProgress");
    player::click("btn_enterBattle");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    settle();
    // The refusal concerns only the map, so the page from which it was opened has to remain.
    EXPECT_TRUE(isShown("btn_activityRankReward"));
}

// Whatever the server does, and whenever the player turns back: nothing stays over the hall.
TEST_F(CampaignTest, TheWayHomeIsAlwaysOpen) {
    player::frames(180);
    // Taken after 180 frames, when the hall has come to rest. The way home counts as found only
    // when exactly this can be tapped again.
    const std::string hall = Hand::clickable();
    struct Case {
        const char* fault;
        int patience;  // frames before the next tap
    };
    // A short patience taps on while an answer may still be under way, and a long one lets the
    // fault show itself first. The first case has no fault and only hasty taps.
    constexpr Case kCases[] = {
        {"", 1},
        {"slow=2@GetCampaignInfo", 10},
        {"refuse=-11@GetCampaignInfo", 40},
        {"refuse=-2:The lanterns are being counted.@GetCampaignInfo", 40},
        {"refuse=-10@GetAreaListAndProgress", 40},
        {"empty@EnterPVE", 40},
        {"half@EnterPVE*4", 40},
        {"refuse=-1:Not tonight.@EnterBattle", 40},
        {"slow=2@EnterPVE", 10},
    };
    for (const auto& [fault, patience] : kCases) {
        SCOPED_TRACE(fault);
        if (*fault) server.faults.add(fault);
        for (const char* button : {"000000_festival", "btn_enterBattle", "enterQuest", "goButton"}) {
            // Only the refused EnterBattle keeps the player in the lobby after goButton. In the
            // other cases that tap could start a battle, from which Escape is not the way home
            // being tested.
            if (std::string_view(button) == "goButton" && !std::string_view(fault).ends_with("EnterBattle")) break;
            // Allowed to fail, since after a fault the button may never appear.
            player::tryClick(button);
            player::frames(patience);
        }
        const auto isHome = [&] {
            // Checked before anything is pressed, so no Escape is sent once the hall is reached.
            // Otherwise each round does one thing: it closes a message or goes one step back.
            if (Hand::clickable() == hall) return true;
            if (!player::tryClick("ButtonOK")) player::key(Key::Escape);
            player::frames(20);
            return false;
        };
        ASSERT_TRUE(player::waitFor(isHome, 120)) << message() << " " << Hand::clickable();
        server.faults.clear();
    }
    // Somebody else logs in with the same account.
    go("festival");
    server.faults.add("error=800@EnterPVE");
    player::click("btn_enterBattle");
    player::click("enterQuest");
    // The player has to land at the start screen. After logging in again, the same way must lead
    // into a battle, so nothing of the broken session is left in its path.
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("ok"), isShown("StartButton"); }, 60));
    reachLobby();
    go("festival");
    player::click("btn_enterBattle");
    player::click("enterQuest");
    player::click("goButton");
    EXPECT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
}
