/*
 * Plays through the page of daily, weekly, lasting and missed missions, from collecting and buying
 * back to passes, new days and failures. A test typically opens the page through the lobby, taps,
 * waits until loading ends, and compares the visible rows or the requests that the server
 * recorded. The clock is moved and replies are delayed, refused or replaced on the server's side.
 * Since rows() and row() read the page kept by open(), they need it to be opened first.
 */
#include "lobby/missions/ui_task_panel.h"

#include "battle/result/ui_battle_res.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

class UITaskPanelTest : public RoadTest {
protected:
    UITaskPanelTest() { launch(), reachStart(), reachLobby(); }
    void open() {
        player::click("missions");
        settle();
        panel = LobbyMode::instance->GetUI("prefab", "UITaskPanel")->get<UITaskPanel>();
    }
    // Frames come first because the counter is still 0 until a request begins, and again
    // afterwards so that the page can show the reply.
    static void settle() {
        player::frames(5);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }, 60)) << "the page stays blocked";
        player::frames(5);
    }
    // The names of the missions from above.
    std::string rows() const {
        // Hidden rows are skipped, and each name is followed by a comma and a blank, so "" means
        // that no named row is visible.
        std::string names;
        for (const auto& row : panel->scrollView->GetSortObjects())
            if (row->active()) names += row->get<UITask>()->nameLabel->text() + ", ";
        return names;
    }
    // The name must be on the current tab, since the row found is used at once.
    UITask& row(std::string_view name) const {
        const auto isIt = [&](const auto& row) { return row->template get<UITask>()->nameLabel->text() == name; };
        return *panel->scrollView->GetSortObjects().find(isIt)->get<UITask>();
    }
    void closeReward() {
        player::click("ok");
        settle();
    }
    int asked(const char* function) const { return int(server.received(function).size()); }

    Ref<UITaskPanel> panel;
};

TEST_F(UITaskPanelTest, WhatWaitsComesFirstAndWasDoneLast) {
    EXPECT_EQ(ClientData::instance->myHints.get("task"), 2) << "a dot on the door";
    open();
    EXPECT_TRUE(rows().starts_with("Up before noon, Say hello, ")) << rows();
    player::click("receiveButton");
    player::tryClick("receiveButton");  // too quick
    settle();
    EXPECT_EQ(asked("ReceiveTaskGift"), 1);
    closeReward();
    EXPECT_TRUE(rows().starts_with("Say hello, ") && rows().ends_with("Up before noon, ")) << rows();
    player::click("reciveAllBtn");
    player::click("ButtonYes");
    settle();
    closeReward();
    EXPECT_TRUE(rows().ends_with("Up before noon, Say hello, ")) << rows();
    player::tryClick("reciveAllBtn");
    EXPECT_EQ(message(), "") << "only what takes a pass still waits";
    EXPECT_FALSE(player::tryClick("receiveButton")) << "and that is locked";

    player::click("noLimit");
    settle();
    EXPECT_EQ(rows(), "First steps, See the isles, A new companion, ") << "what comes after another one waits for it";
}

TEST_F(UITaskPanelTest, OpensOnItsLastTabUnlessThatIsEmpty) {
    open();
    // The first of a pair is the tab left open, the second the one expected on return. Retrieve is
    // empty while no day was missed, so daily is shown instead.
    for (const auto& [left, next] : {std::pair("weekly", "weekly"), {"retrieve", "daily"}}) {
        player::click(left);
        settle();
        player::key(Key::Escape);
        player::frames(30);
        open();
        EXPECT_EQ(panel->uiTab->activeTab, next);
        EXPECT_NE(rows(), "");
    }
}

TEST_F(UITaskPanelTest, MissedDaysCanBeBoughtBack) {
    // One day, 86400 seconds, so that yesterday's missions count as missed when the page opens.
    server.shiftClock(24 * 3600);
    open();
    player::click("retrieve");
    settle();
    EXPECT_EQ(rows(), "Say hello, ") << "gems are not for sale for fewer gems";
    const auto page = LobbyMode::instance->GetUI("prefab", "UITaskPanel")->get<UITaskPanel>();
    const auto day = page->scrollView->GetSortObjects()[0]->get<UITask>()->timeLabel->text();
    EXPECT_TRUE(day.starts_with("Missed on ")) << day;
    constexpr int kCoins = 10004;
    const int gems = ClientData::instance->GetGemAmount(1), coins = ClientData::instance->GetAmount(kCoins);
    player::click("retrieveButton");
    EXPECT_EQ(message(), "Get this reward for 2 gems?");
    player::click("ButtonYes");
    settle();
    closeReward();
    EXPECT_EQ(ClientData::instance->GetGemAmount(1), gems - 2);
    EXPECT_EQ(ClientData::instance->GetAmount(kCoins), coins + 300);
    EXPECT_EQ(rows(), "");
}

TEST_F(UITaskPanelTest, ANewDayHasItsOwnMissionsAlsoOnAnOpenPage) {
    open();
    ASSERT_TRUE(player::waitFor([] { return isShown("receiveButton"); }));
    server.shiftClock(24 * 3600);
    // The client learns the new time while the page is open, and that alone must make it fetch the
    // list a second time.
    ServerClock::SetServerTime(server.now());
    EXPECT_TRUE(player::waitFor([this] { return asked("GetTaskList") == 2; }));
    settle();
    EXPECT_FALSE(player::tryClick("receiveButton")) << "what was not fetched comes by letter";
}

TEST_F(UITaskPanelTest, APadlockLeadsToItsPass) {
    open();
    player::click("lockedButton");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UICashierCard"); })) << message();
    EXPECT_TRUE(server.received("ReceiveTaskGift").empty());
}

TEST_F(UITaskPanelTest, APassAddsToMissionsWhatItPromises) {
    constexpr int kTales = 10012;
    // Reads the entry before Escape closes the page, and returns what it read.
    const auto isPromised = [] {
        LobbyMode::OpenUIByConfig("2_lobby_benefit", true, false), player::frames(60);
        const bool isListed = isShown("mission_gifts_other_2");
        return player::key(Key::Escape), player::frames(60), isListed;
    };
    // Collects one mission and returns by how much the tales grew, leaving the page closed for the
    // next step.
    const auto talesFor = [this](std::string_view mission) {
        const int before = ClientData::instance->GetItemAmount(kTales);
        open();
        player::click(row(mission).receiveButton->object());
        settle(), closeReward();
        player::key(Key::Escape), player::frames(60);
        return ClientData::instance->GetItemAmount(kTales) - before;
    };
    EXPECT_FALSE(isPromised());
    EXPECT_EQ(talesFor("Up before noon"), 0);
    CommandManager::Execute(CommandData(CommandType::CASHIER, 3, -1));
    player::click("0_003_000003/plate"), player::click("ButtonYes"), player::click("closeBtn");
    player::key(Key::Escape), player::frames(60);
    EXPECT_TRUE(isPromised());
    // One comes from the mission itself and one from the pass; without the pass it is 1, as at the
    // end.
    EXPECT_EQ(talesFor("Say hello"), 1 + 1);
    // After 31 days the pass has run out, and the same mission can be collected anew.
    server.shiftClock(31 * 24 * 3600);
    restart(), reachStart(), reachLobby();
    EXPECT_FALSE(isPromised());
    EXPECT_EQ(talesFor("Say hello"), 1);
}

TEST_F(UITaskPanelTest, ACommandLeadsToItsMission) {
    CommandManager::Execute(CommandData(CommandType::TASK, int(TaskType::Weekly), 13));
    settle();
    EXPECT_EQ(LobbyMode::instance->GetUI("prefab", "UITaskPanel")->get<UITaskPanel>()->uiTab->activeTab, "weekly");
}

TEST_F(UITaskPanelTest, WhoeverIsToPolishGearFindsTheBagOpenThere) {
    // The second round starts after another tab of the bag was used last, and the way from the
    // mission must still win over it.
    for (int i = 0; i < 2; i++) {
        open();
        player::click("weekly"), settle();
        player::click(row("Polish your gear").goButton->object());
        EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIAssetPanelOverwriteClick"); }, 5));
        EXPECT_FALSE(isShown("prefab_ItemPanel"));
        player::click("things"), player::frames(60);  // is what he sees last
        player::key(Key::Escape), player::frames(60);
    }
}

TEST_F(UITaskPanelTest, TheWayToAMissionIsNotShownAgainLater) {
    open();
    player::click("noLimit");
    settle();
    player::click("checkQuestButton");
    settle();
    player::click("004_000001_-001");
    settle();
    player::key(Key::Escape);
    player::frames(60);
    open();
    // It belongs to the one trip from the mission to its quest, so opening the page afresh must
    // not bring it back.
    EXPECT_FALSE(isShown("speedAccessUI"));
}

TEST_F(UITaskPanelTest, NothingIsOfferedBeforeTheListHasCome) {
    // The reply is held back, which leaves a stretch where the page is visible but its list is not
    // there yet.
    server.faults.add("slow=1@GetTaskList");
    player::click("missions");
    player::frames(20);
    ASSERT_TRUE(isShown("prefab_UITaskPanel"));
    for (const char* early : {"receiveHistoryBtn", "reciveAllBtn", "waitingLabel"})
        EXPECT_FALSE(isShown(early)) << early;
    settle();
    EXPECT_TRUE(isShown("reciveAllBtn") && isShown("waitingLabel"));
}

TEST_F(UITaskPanelTest, FailuresLeaveAWayOut) {
    struct Case {
        const char* fault;
        bool closes;
    };
    // A refused list closes the page for -2 but not for -5; for gifts, a refusal leaves it open
    // and half a reply closes it. Naming Case once is enough, as the other entries take their type
    // from it.
    for (const auto& [fault, closes] : {Case{"refuse=-2:not now@GetTaskList", true},
                                        {"refuse=-5@GetTaskList", false},
                                        {"refuse=-1@ReceiveTaskGift", false},
                                        {"half@ReceiveTaskGift", true}}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        open();
        // Where the list itself failed there may be no button, so a miss is allowed.
        player::tryClick("receiveButton");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 120));
        player::click("ButtonOK");
        settle();
        EXPECT_EQ(isShown("prefab_UITaskPanel"), !closes);
        if (!closes) player::key(Key::Escape);
        player::frames(30);
        EXPECT_FALSE(isShown("prefab_UITaskPanel"));
    }
}

TEST_F(UITaskPanelTest, ExperienceIsShownOnThePageThatCountsIt) {
    // This reply carries experience, which brings up the battle result page.
    server.replyWith(
        "ReceiveTaskGift",
        R"({"errorCode":0,"rewards":{"experience":50,"experience_player":50,"loots":[{"id":10004,"amount":5}]}})");
    player::click("missions");
    player::click("receiveButton");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIBattleRes"); })) << message();
    const Ref<UIBattleRes> page = LobbyMode::instance->object().getInChildren<UIBattleRes>();
    player::frames(30);
    // The place is remembered, not the button, so that the taps go on at the same spot when
    // closeBtn appears.
    const Vec2 thumb = Hand::placeOf(*page->continueBtn);
    const auto tap = [thumb] { Hand::clickAt(thumb), player::frames(10); };
    for (int taps = 0; taps < 9 && !isShown("closeBtn"); taps++) tap();
    EXPECT_TRUE(isShown("closeBtn"));
    // This tap comes right after the button appeared and must not close the page; after its own 10
    // frames and 20 more, the next one does.
    tap();
    EXPECT_TRUE(isShown("prefab_UIBattleRes")) << "one tap too many, and nobody reads what was won";
    player::frames(20), tap();
    EXPECT_FALSE(isShown("prefab_UIBattleRes"));
}
