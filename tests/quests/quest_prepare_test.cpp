/*
 * Tests the page on which a quest is prepared, and the sweeping of quests without a battle. The
 * tests open the page directly through QuestSelector or by taps, then compare its controls with
 * the client's data and with what the server received. Rare conditions are made by changing quest
 * data, stamina or play logs in the client. The chosen helper is shared through BattleDataCache,
 * which the team page, the preparation page and the start of the battle have to keep in agreement.
 */
#include <set>

#include "battle/battle_data_cache.h"
#include "battle/result/ui_battle_res.h"
#include "cards/chara_profile.h"
#include "cards/teams/ui_member.h"
#include "cards/teams/ui_team_for_normal.h"
#include "cards/ui_card.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_selector_kizuna.h"
#include "items/speed_access.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_map_data.h"
#include "net/battle_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/team.h"
#include "net/user_info.h"
#include "quests/quest_prepare_ui_for_mopup.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"
#include "tests/support/road.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/tiles/ui_template_card.h"

namespace {

struct QuestPrepareTest : RoadTest {
    QuestPrepareTest() : RoadTest(veteran()) {}
    void enterLobby() { launch(), reachStart(), reachLobby(); }
    static void settle() {
        player::frames(2);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
    }
    static QuestPrepareUIForNormal& page() { return *QuestSelector::prepareQuestPage; }
    // The page may not exist yet, or exist but be switched off after it was closed. Ask this
    // before page() where a quest may have been refused, since page() follows the pointer without
    // a check.
    static bool isOpen() { return QuestSelector::prepareQuestPage && page().object().active(); }
    // The record itself and not a copy, always from chapter 1. The tests change it to allow
    // helpers or limit the cost, and do so before they open the page.
    static Shared<BattleMapData::Information> quest(int id) { return BattleMapData::GetInstance()->GetDataInfo(1, id); }
};

}  // namespace

TEST_F(QuestPrepareTest, SweepsWhatStaminaAndTheDayAllow) {
    enterLobby();
    int swept = 0, closed = 0;
    // The callbacks count in local variables: endMopUp runs after a sweep, close when the page
    // shuts.
    const QuestSelector::Entry entry{.endMopUp = [&] { swept++; }, .close = [&] { closed++; }};
    QuestSelector::ForceIntoQuest(1, 6, entry);  // 4 stamina, three times a day
    settle();
    ASSERT_TRUE(isOpen());
    EXPECT_EQ(page().mopUpQuality->qualityMax, 3);
    // Two sweeps at 4 stamina cost 8. They also use two of the three for today, which leaves a
    // maximum of 1 afterwards.
    page().mopUpQuality->ForceUpdateQuality(2);
    EXPECT_EQ(page().mopUpCost->text(), "8");
    const int before = ClientData::instance->myProfile->GetActionPoint();
    player::click("mopUpBtn");
    settle();
    player::click("closeBtn");  // the finds
    EXPECT_EQ(swept, 1);
    EXPECT_EQ(ClientData::instance->myProfile->GetActionPoint(), before - 8);
    EXPECT_EQ(page().mopUpQuality->qualityMax, 1);

    // The last sweep of the day. The page closes by itself while the finds are still open, and a
    // further attempt to open it does nothing.
    player::click("mopUpBtn");
    settle();
    EXPECT_FALSE(isOpen()) << "that was all for today";
    EXPECT_EQ(closed, 1);
    player::click("closeBtn");
    QuestSelector::ForceIntoQuest(1, 6, entry);
    EXPECT_FALSE(isOpen());
}

TEST_F(QuestPrepareTest, AfterALostReplyTheNextTapSweepsNothingTwice) {
    enterLobby();
    QuestSelector::ForceIntoQuest(1, 6, {});
    settle();
    // The server carries out the sweep but its answer is lost, for up to four requests. Whatever
    // is sent again, one sweep may count: 3 - 1 leaves 2.
    server.faults.add("half@MopUpBattle*4");
    player::click("mopUpBtn");
    player::click("prefab_UIRewardRes/ok");
    settle();
    EXPECT_EQ(page().mopUpQuality->qualityMax, 2) << "the server had done it";
}

TEST_F(QuestPrepareTest, MemoriesAreNoEnemies) {
    enterLobby();
    QuestSelector::ForceIntoQuest(1, 3, {});  // three fight, and two memories come along
    settle();
    ASSERT_TRUE(isOpen());
    EXPECT_EQ(page().enemyScrollView->GetObjects().count(), 3);
}

TEST_F(QuestPrepareTest, ShowsWhoComesToHelp) {
    enterLobby();
    // Has to be set before the page opens for the helper to be offered.
    quest(6)->canSupport = true;
    QuestSelector::ForceIntoQuest(1, 6, {});
    settle();
    EXPECT_FALSE(page().members[3]->object().active());
    player::click("changeTeam");
    player::click("supportBtn");
    player::click("applyBtn");
    player::frames(30);
    player::key(Key::Escape);
    player::frames(30);
    ASSERT_TRUE(isOpen());
    EXPECT_TRUE(page().members[3]->object().active()) << "the last place was free";
    // The stored helper is gone but the page still shows one. Setting out must store it again from
    // what the page shows, or the player would fight without the helper he sees.
    BattleDataCache::ClearSetting();  // as after a refusal
    player::click("goButton");
    EXPECT_FALSE(BattleDataCache::supporterUID.empty()) << "who is shown comes along";
}

// From the page of a companion, for whom the quest has stepped aside.
TEST_F(QuestPrepareTest, WhoeverGoesElsewhereTakesNoHelperAlong) {
    enterLobby();
    constexpr int kSoup = 10014;
    quest(6)->canSupport = true;
    // With none left, a tap on the soup leads to the list of places where it can be had, and from
    // there out of the team page.
    ClientData::instance->GetItem(kSoup)->amount = 0;
    QuestSelector::ForceIntoQuest(1, 6, {});
    settle();
    player::click("changeTeam");
    player::click("autoTeamBtn"), player::frames(30);
    // Fills the fourth place, so that the helper has to push somebody out and there is somebody to
    // bring back.
    player::click("fillTeam"), settle();
    // Reads the team afresh each time, whereas before keeps the companion from the time when no
    // helper was chosen.
    const auto fourth = [] { return ClientData::instance->GetTeam("normal", 0)->member[3]; };
    const Text before = fourth();
    player::click("supportBtn");
    player::click("applyBtn"), player::frames(30), settle();
    EXPECT_NE(before, fourth());
    LobbyMode::instance->GetUI("prefab", "TeamPanel")->get<UITeamForNormal>()->Members[0]->OnLongPress(), settle();
    player::click("kizunaBtn"), player::frames(30);
    const auto offered = LobbyMode::instance->GetUI("prefab", "CharaProfile")->get<CharaProfile>()->kizunaItemPanel;
    for (const auto& row : offered->scrollView->GetObjects())
        if (row->object().get<UITemplateCard>()->id == kSoup) player::click(row->object());
    player::frames(60);
    const auto guide = LobbyMode::instance->GetUI("prefab", "SpeedAccess")->get<SpeedAccess>();
    // The first way on the list leads to the shop, which gives up the quest. The helper must be
    // forgotten and the companion who made room must be back in the fourth place; clearing just
    // one of the two would leave the team with a gap or a stranger.
    player::click(guide->scrollView->GetSortObjects()[0]->name()), player::frames(30), settle();
    EXPECT_TRUE(isShown("prefab_UIShopPanel"));
    EXPECT_EQ(BattleDataCache::supporterUID, "");
    EXPECT_EQ(before, fourth());
}

TEST_F(QuestPrepareTest, WhatWasChosenStaysWhenStaminaWasMissing) {
    enterLobby();
    QuestSelector::ForceIntoQuest(1, 2, {.prepareDone = [] {
                                      // The last callback opens the same quest once more, so the
                                      // page checked at the end may have been set up anew. It has
                                      // to take the helper and the toggle from what was stored.
                                      LobbyMode::EnterBattleInit(1, 2, "normal", nullptr,
                                                                 [] { QuestSelector::ForceIntoQuest(1, 2, {}); });
                                  }});
    settle();
    for (const char* const way : {"changeTeam", "supportBtn", "applyBtn", "prefab_TeamPanel/back"})
        player::click(way), player::frames(30);
    const Text helper = BattleDataCache::supporterUID;
    // An empty helper here would let the comparison at the end succeed without proving anything.
    ASSERT_FALSE(helper.empty());
    player::click("autoBattleToggle");
    // Read after the tap instead of assumed, because the toggle may start in either state.
    const bool isAuto = page().autoBattleToggle->value();
    server.faults.add("refuse=-20@EnterBattle");
    player::click("goButton");
    player::click("ButtonYes");
    player::click("yesBtn");
    // Stamina is bought once, and its dialog has to be gone before the page behind it is looked
    // at.
    ASSERT_TRUE(player::waitFor([this] { return server.received("RecoverPoint").size() == 1 && !isShown("yesBtn"); }));
    player::frames(30);
    EXPECT_TRUE(page().members[3]->object().active());
    EXPECT_EQ(BattleDataCache::supporterUID, helper);
    EXPECT_EQ(page().autoBattleToggle->value(), isAuto);
}

TEST_F(QuestPrepareTest, NoBattleOfSeveralStaysEmpty) {
    enterLobby();
    QuestSelector::ForceIntoQuest(2, 1, {});
    settle();
    const auto& cards = ClientData::instance->myCards;
    player::click("changeTeam"), player::frames(60);
    // Both companions go into the team that is open. Another battle of this quest is left with
    // nobody, so the page must refuse although the player has chosen two. It does so by itself: no
    // EnterBattle is sent.
    UITeamForNormal::GetActiveUITeam()->SelectCardCB({cards[0]->assetID, cards[1]->assetID}), player::frames(60);
    player::click("prefab_TeamPanel/back"), player::frames(30);
    player::click("goButton");
    EXPECT_EQ(message(), "Each battle needs at least one companion.");
    player::click("ButtonOK");
    EXPECT_TRUE(server.received("EnterBattle").empty());
}

TEST_F(QuestPrepareTest, ASecondTapWhereItWasOpenedDoesNotSetOut) {
    enterLobby();
    for (const char* way : {"areas", "enterArea", "enterQuest"}) player::click(way);
    ASSERT_TRUE(player::waitFor(isOpen));
    player::frames(6);
    // Taps the place on the screen where the button lies, a few frames after the page came up, as
    // a hasty double tap would. It must have no effect, while the ordinary tap after the wait must
    // work.
    Hand::clickAt(Hand::placeOf(page().goButton->object()));
    EXPECT_FALSE(player::waitFor([] { return isIn("4_battle"); }, 5));
    player::click("goButton");
    EXPECT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
}

TEST_F(QuestPrepareTest, SaysWhyItCannotBe) {
    enterLobby();
    const auto limited = quest(6);
    // A limit of 1 is below what the team costs. Both ways to set out, the button and the
    // continuous battle, have to give the same reason.
    limited->teamCostMax = 1;
    QuestSelector::ForceIntoQuest(1, 6, {});
    settle();
    player::click("goButton");
    EXPECT_EQ(message(), "Your team costs more than this quest allows. Choose lighter companions.");
    player::click("ButtonOK");
    page().AutoContinuousBattle();
    EXPECT_EQ(message(), "Your team costs more than this quest allows. Choose lighter companions.");
    player::click("ButtonOK");
    limited->teamCostMax = -1;
    // One sweep needs 4 stamina, so 3 is just too little. SetLvAndAP has to follow, since it works
    // out the values the page uses from the points.
    ClientData::instance->myProfile->point.set("ap", 3);
    ClientData::instance->myProfile->SetLvAndAP();
    player::click("mopUpBtn");
    EXPECT_TRUE(message().starts_with("You are too tired for that.")) << message();
    player::click("ButtonNo");
    player::key(Key::Escape);
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(server.received("MopUpBattle").empty());
}

TEST_F(QuestPrepareTest, WhatIsUsedUpTodayIsNotOfferedAgain) {
    enterLobby();
    QuestSelector::ForceIntoQuest(1, 6, {});
    settle();
    EXPECT_TRUE(page().mopUpBtn->isEnabled());
    const auto used = New<PlayLog>();
    // As if the quest had been played three times elsewhere while the page was open. The log is
    // found by the quest's key, and UpdateAP has to reckon the button anew from it.
    used->key = quest(6)->playLogKey, used->counter = 3;
    ClientData::instance->playLogs.add(used);
    page().UpdateAP();
    EXPECT_FALSE(page().mopUpBtn->isEnabled());
}

TEST_F(QuestPrepareTest, ManyQuestsAreSweptAtOnce) {
    enterLobby();
    player::click("areas");
    player::click("mopupBtn");
    settle();
    const auto sweepPage = LobbyMode::instance->object().getInChildren<QuestPrepareUIForMopup>();
    EXPECT_FALSE(sweepPage->mopUpBtn->isEnabled()) << "nothing is ticked";
    player::click("selectAllBtn");
    player::click("mopUpBtn");
    settle();
    // A set keeps each id once. If two tiles showed the same item, it would be smaller than the
    // list of tiles.
    std::set<int> found;
    const auto finds = LobbyMode::instance->object().getInChildren<UIBattleRes>()->itemScrollView->GetObjects();
    for (const auto& tile : finds) found.insert(tile->object().get<UITemplateCard>()->id);
    EXPECT_EQ(found.size(), finds.size()) << "what several quests gave is one find";
    player::click("closeBtn");
    const auto sweeps = server.received("MopUpBattle");
    // Five quests go in a single request, not in five.
    ASSERT_EQ(sweeps.size(), 1u);
    EXPECT_EQ(listOf(sweeps[0].param.get("mopupInfo")).size(), 5u);
    settle();
    EXPECT_TRUE(isShown("selectAllBtn"));
}

TEST_F(QuestPrepareTest, QuestsThatCountTogetherShareTheDay) {
    enterLobby();
    QuestSelector::ForceIntoMopUp(false, -1);
    settle();
    const auto sweeps = LobbyMode::OpenUIByConfig<QuestPrepareUIForMopup>("2_lobby_mopupPrepare", false, false);
    // Just the first area, so that the numbers in the expected text belong to quests of area 1.
    ClientData::instance->myOpenArea = {1};
    sweeps->SetupMopUpQuest(-1, QuestPrepareUIForMopup::Kind::Normal);
    std::string sent;
    // Takes the place of the real sending: the list is written down as "quest:times" and nothing
    // reaches the server, so no sweep is used up between the steps of this test.
    sweeps->mopUpCB = [&](QuestPrepareUIForMopup::Sweeps list, Callback<>) {
        for (const auto& sweep : list) sent += format("{0}:{1} ", sweep->questInfo->questID, sweep->counter);
    };
    // Plenty of stamina, so that the daily limits alone decide the numbers.
    ClientData::instance->myProfile->point.set("ap", 900);
    ClientData::instance->myProfile->SetLvAndAP();
    sweeps->SelectAll();
    sweeps->quality->ForceUpdateQuality(3);
    sweeps->MopUpBattle();
    // Three times were asked for each quest. Quest 7 gets 1, because it shares its daily count
    // with another quest on the list that has taken its part.
    EXPECT_EQ(sent, "13:3 12:3 8:3 7:1 6:3 ");
    sweeps->CancelAll();
    // With nothing ticked there is nothing to add. The text is deliberately not cleared before, so
    // that any entry would show.
    sweeps->MopUpBattle();
    EXPECT_EQ(sent, "13:3 12:3 8:3 7:1 6:3 ");

    constexpr int kOil = 10031;
    sent.clear();
    // Now the list is narrowed to the quests that give this item: 12 drops out, and the other four
    // stay in the same order.
    sweeps->SetupMopUpQuest(kOil, QuestPrepareUIForMopup::Kind::Card);
    sweeps->SelectAll();
    sweeps->quality->ForceUpdateQuality(1);
    sweeps->MopUpBattle();
    EXPECT_EQ(sent, "13:1 8:1 7:1 6:1 ") << "all that have it, as the way to it says";
}
