/*
 * Drives the page for choosing an area and then a quest in a running program, with clicks, keys
 * and commands, and reads the result back from its labels. progress() decides what the fake server
 * answers about open areas and passed quests. That answer reaches the device only when something
 * asks for it, so the order of progress() and the opening of the page matters. settle() waits
 * until no request holds the loading overlay, and shown() then condenses the page into one string
 * for comparison.
 */
#include "quests/quest_selector.h"

#include "battle/battle_data_cache.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "quests/quest_map.h"
#include "tests/support/road.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

namespace {

struct QuestSelectorTest : RoadTest {
    void enterLobby() { launch(), reachStart(), reachLobby(); }
    // Quests 1 to `passed` of the first area are passed.
    void progress(int passed, const std::string& openAreas = "1,2,1001") {
        // Builds the JSON for area 1. With passed = 3 it reads "1":[0],"2":[0],"3":[0], and with 0
        // the area is listed with no quest passed. Only the server's next answers change here, so
        // the device keeps its old progress until it asks again.
        std::string quests;
        for (int i = 1; i <= passed; i++) quests += (quests.empty() ? "" : ",") + format("\"{0}\":[0]", i);
        server.replyWith("GetAreaListAndProgress",
                         R"({"errorCode":0,"openArea":[)" + openAreas + R"(],"progress":{"1":{)" + quests + "}}}");
    }
    // A quest of -1 stands for the area alone. The tests then expect a name without a colon.
    static void open(int area, int quest) {
        CommandManager::Execute(CommandData(CommandType::QUEST, area, quest));
        settle();
    }
    static void settle() {
        // The first frames let the last action start its request. Without them the counter could
        // still be 0 and the wait would end at once. The frames after the wait let the page show
        // what came.
        player::frames(2);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
        player::frames(2);
    }
    static QuestSelector* page() {
        const Ref<Object> page = LobbyMode::instance->GetUI("prefab", "QuestPanel");
        // A page that exists but is inactive gives nullptr as well, so shown() calls both a
        // missing and a hidden page "closed".
        return page && page->active() ? page->get<QuestSelector>() : nullptr;
    }
    // What the page shows: the area, and behind a colon the quest that would be entered.
    static std::string shown() {
        // "closed" differs from an empty string, which means that the page is open but its area
        // has no name to show.
        if (!page()) return "closed";
        const std::string area = page()->nameLabel[0]->text();
        // With the quest side open this gives, for instance, "Lantern Isles: Sail to Murk's
        // tower". Without it there is only "Lantern Isles".
        return page()->questSide->active() ? area + ": " + page()->enterQuest->label->text() : area;
    }
};

}  // namespace

TEST_F(QuestSelectorTest, LeadsFromTheHallToAQuestAndBack) {
    enterLobby();
    progress(3);
    player::click("areas");
    settle();
    EXPECT_EQ(shown(), "Lantern Isles");
    player::click("1");  // chosen already: a second touch enters
    settle();
    EXPECT_EQ(shown(), "Lantern Isles: Sail to Murk's tower");
    // Three passed quests and the one that follows them make 4.
    EXPECT_EQ(page()->questScrollView->counter(), 4) << "those that are open";
    // The first Escape only folds the quest side away. The one further down leaves the page for
    // the hall.
    player::key(Key::Escape);
    settle();
    EXPECT_EQ(shown(), "Lantern Isles");
    player::click("tab_2");
    settle();
    EXPECT_EQ(shown(), "Sea of clouds");
    player::key(Key::Escape);
    EXPECT_EQ(shown(), "closed");
    EXPECT_TRUE(isShown("setSail"));
}

TEST_F(QuestSelectorTest, TheMapHasSoftEndsAlsoWhileItGlides) {
    enterLobby();
    // Ten passed quests put the next one well along the map, so the view has a way to glide.
    progress(10);
    player::click("areas");
    settle();
    player::click("enterArea");
    // The map is looked for only after the area was entered, and it may take some frames to
    // appear.
    ASSERT_TRUE(player::waitFor([] { return page()->object().getInChildren<QuestMap>(); }));
    const QuestMap& map = *page()->object().getInChildren<QuestMap>();
    const UIScrollView& view = *map.object().get<UIScrollView>();
    // The wait ends at the first frame beyond 0.2. A map that jumped to its goal would already be
    // near the end then and fail the check for less than 0.9.
    ASSERT_TRUE(player::waitFor([&] { return view.dragAmount().x > 0.2f; }));
    EXPECT_LT(view.dragAmount().x, 0.9f) << "it is on its way";
    // Part of the map already lies beyond the left edge, so that edge must be faded while the view
    // still moves.
    EXPECT_GT(view.panel().shownFade().left, 0);
}

// Where the player stands when he comes back from a battle.
TEST_F(QuestSelectorTest, KnowsWhatComesAfterABattle) {
    struct Case {
        const char* what;
        // The quest is the one just fought, and passed is how many the server reports afterwards.
        int quest, passed;
        bool wasPassedBefore;
        // An empty message demands that none is shown, while nullptr leaves the message unchecked.
        const char *shown, *message;
    };
    // Quest 4 shows the difference. Won for the first time it leads on to Dusty desk, but lost,
    // with only 3 passed, it stays at Murk's tower. Quest 13 of 13 has no successor, so another
    // area is shown without a quest. Quest 9 is out of reach with 3 passed, so only its area
    // remains.
    constexpr Case kCases[] = {
        {"won for the first time: on to the next", 4, 4, false, "Lantern Isles: Sail to Dusty desk", ""},
        {"won again", 2, 4, true, "Lantern Isles: Sail to Long stairs", ""},
        {"lost", 4, 3, false, "Lantern Isles: Sail to Murk's tower", nullptr},
        {"the end of an area", 13, 13, false, "Harbour of salt", ""},
        {"no longer open", 9, 3, false, "Lantern Isles", ""},
    };
    enterLobby();
    for (const Case& c : kCases) {
        SCOPED_TRACE(c.what);
        // Area 2 is left out on purpose of this answer, so the end of area 1 has to skip it and
        // lead to the next open one, Harbour of salt.
        progress(c.passed, "1,3");
        // These fields are static and outlive a round, so all three are set anew for each case.
        BattleDataCache::lastAreaID = 1, BattleDataCache::lastQuestID = c.quest;
        BattleDataCache::alreadyPassedBattleBeforEnter = c.wasPassedBefore;
        QuestSelector* const selector = LobbyMode::OpenUIByConfig<QuestSelector>("2_lobby_quest", false, false).get();
        // The choice is made before the page becomes active, so that it is in place when the page
        // first fills itself.
        selector->PresetSelect(1, c.quest);
        selector->object().active(true);
        settle();
        EXPECT_EQ(shown(), c.shown);
        if (c.message) EXPECT_EQ(message(), c.message);
        // Not each case leaves a message behind, hence an attempt instead of a plain click.
        player::tryClick("ButtonOK");
        page()->Close_ForUI();
    }
}

TEST_F(QuestSelectorTest, CommandsLeadToWhatIsOpen) {
    enterLobby();
    progress(2);
    open(1, 3);  // the device knows of no progress yet
    EXPECT_EQ(shown(), "Lantern Isles");
    EXPECT_NE(message(), "");
    player::click("ButtonOK");
    // The same command works the second time, because the first one has brought the progress
    // along.
    open(1, 3);
    EXPECT_EQ(shown(), "Lantern Isles: Sail to Juniper's rock");
    open(2, -1);
    EXPECT_EQ(shown(), "Sea of clouds");
    progress(2, "1");
    open(2, 1);
    // The page stays open with an empty name here, which is not the same as "closed".
    EXPECT_EQ(shown(), "") << "nothing of that kind is on";
    open(-1, -1);
    player::click("tab_0");
    settle();
    EXPECT_EQ(shown(), "Lantern Isles");
    for (const char* code : {"-1", "0"}) {
        // A refusal must cost neither the areas nor the progress that came earlier. Quest 1 still
        // counts as passed afterwards, for both codes.
        server.faults.add("refuse=" + std::string(code) + ":Not now.@GetAreaListAndProgress");
        open(1, 3);
        EXPECT_NE(message().find("Not now."), std::string::npos) << code;
        player::click("ButtonOK");
        settle();
        EXPECT_EQ(shown(), "Lantern Isles") << "the areas are known without it";
        EXPECT_TRUE(ClientData::instance->IsPassedBattle(1, 1)) << code;
    }
}

TEST_F(QuestSelectorTest, LetsThePlayerGoWhenTheServerDoesNot) {
    enterLobby();
    for (const char* fault : {"error=not now@GetAreaListAndProgress", "half@GetAreaListAndProgress*0"}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        player::click("areas");
        EXPECT_TRUE(player::waitFor([] { return !message().empty(); }, 120));
        player::click("ButtonOK");
        settle();
        // Cleared before the checks, so that a fault cannot reach into the next round.
        server.faults.clear();
        // The page may or may not have stayed open after the failure. Both are fine as long as the
        // player ends in the hall.
        if (page()) player::key(Key::Escape);
        EXPECT_EQ(shown(), "closed");
        EXPECT_TRUE(isShown("setSail"));
    }
    server.faults.add("slow=3@GetAreaListAndProgress");
    player::click("areas");
    // Ten frames put the key press into the time when the slow answer is still on its way.
    player::frames(10);
    player::key(Key::Escape);
    settle();
    EXPECT_EQ(shown(), "Lantern Isles") << "the overlay holds the back key";
}

TEST_F(QuestSelectorTest, AKindOfQuestsThatIsStillClosedSaysAfterWhichItOpens) {
    enterLobby();
    progress(3);
    // Changes the loaded table itself, so that quest 9 forms a kind of its own. It has to happen
    // before the page is opened.
    BattleMapData::GetInstance()->GetDataInfo(1, 9)->filter = 1;
    open(1, -1);
    player::click("1");
    settle();
    player::click("questLocker");
    EXPECT_NE(message().find("Three doors"), std::string::npos) << message();
    player::click("ButtonOK");
    // With 8 passed, quest 9 is the next one and its kind opens. The first command below fetches
    // this, and only the second can then lead to the quest.
    progress(8);
    open(1, -1);  // brings the progress
    open(1, 9);
    // The list holds just the quests of the chosen kind, and quest 9 is the only one with this
    // filter.
    EXPECT_EQ(page()->questScrollView->counter(), 1);
    EXPECT_FALSE(isShown("questLocker"));
}

TEST_F(QuestSelectorTest, AQuestThatAsksForMoreOfACompanionWaits) {
    enterLobby();
    progress(13);
    open(1001, -1);
    player::click("1001");
    settle();
    EXPECT_EQ(shown(), "Pip's own way: Sail to Match alley") << "the last one that is open";
    page()->SelectQuest(1001, 1001001);
    EXPECT_EQ(message(), "Reach bond level 10 first.");
    player::click("ButtonOK");
    EXPECT_FALSE(page()->enterQuest->isEnabled());
    EXPECT_EQ(shown(), "Pip's own way: Reach bond level 10 first.");
    // Asks the server directly, past the disabled button, since the bond level must be checked
    // there too.
    const auto entered = call("EnterBattle", {{"areaID", 1001}, {"questID", 1001001}, {"type", "normal"}});
    EXPECT_NE(entered->Result.find("\"errorCode\":-1"), Text::npos) << entered->Result;
}

TEST_F(QuestSelectorTest, TheNextQuestIsOfTheSameKindAsTheLastOne) {
    enterLobby();
    progress(4);
    // With 4 passed this quest is both closed and of another kind. A page that simply took the
    // last tab would land here instead of on quest 5.
    BattleMapData::GetInstance()->GetDataInfo(1, 9)->filter = 1;  // closed still, and the last tab
    BattleDataCache::lastAreaID = 1, BattleDataCache::lastQuestID = 4;
    QuestSelector* const selector = LobbyMode::OpenUIByConfig<QuestSelector>("2_lobby_quest", false, false).get();
    selector->PresetSelect(1, 4);
    selector->object().active(true);
    settle();
    EXPECT_EQ(shown(), "Lantern Isles: Sail to Dusty desk");
}

TEST_F(QuestSelectorTest, WhatIsLeftTodayIsFullAgainAtMidnight) {
    progress(6);
    enterLobby();
    const auto used = New<PlayLog>();
    // Three uses exhaust the quest for today. The key is made of the area and the quest, here 1
    // and 6.
    used->key = "quest_1_6", used->counter = 3;
    ClientData::instance->playLogs.add(used);
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(1, 6);
    EXPECT_FALSE(quest->CanUse());
    // Exactly 24 hours ahead crosses one midnight at whatever time the test runs. The log still
    // says 3, so the rest has to be worked out from its day.
    ServerClock::SetServerTime(ServerClock::serverTime().unixMilliseconds() + int64_t(24) * 3600 * 1000);
    EXPECT_EQ(quest->RestDailyTimes(), 3);
}
