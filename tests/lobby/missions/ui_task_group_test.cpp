/*
 * Drives the page of a mission group and looks at which gifts it asks the server for. open() sends
 * a command and waits for loading to end before it keeps the page; the ids are then read from the
 * recorded requests. A free track and one that takes a pass are collected separately.
 */
#include "lobby/missions/ui_task_group.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "sample/server/lists.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

class UITaskGroupTest : public RoadTest {
protected:
    UITaskGroupTest() { launch(), reachStart(), reachLobby(); }
    void open(int group) {
        CommandManager::Execute(CommandData(CommandType::TASK_GROUP, group, -1));
        settle();
        page = LobbyMode::instance->GetUI("prefab", "UITaskGroup")->get<UITaskGroup>();
    }
    // The frames before the wait let a request begin, since the counter is also 0 before it
    // starts.
    static void settle() {
        player::frames(5);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }, 60));
        player::frames(5);
    }
    // Needs at least one recorded request, as it reads the last one.
    List<int> lastAsked() const {
        List<int> ids = kEmpty;
        for (const JsonValue& id : listOf(server.received("ReceiveTaskGift").back().param.get("id")))
            ids.add(int(id.integer()));
        return ids;
    }
    Ref<UITaskGroup> page;
};

TEST_F(UITaskGroupTest, AStepIsCollectedWithItsTwin) {
    open(1);
    EXPECT_EQ(page->title->text(), "Festival of First Lights");
    EXPECT_TRUE(page->free_2->object().active()) << "both tracks have twins";
    player::click("receiveButton");
    settle();
    // One tap collects step 101 together with its twin 121.
    EXPECT_EQ(lastAsked().items(), (std::vector{101, 121}));
    player::click("ok");
    settle();
    player::tryClick("receivedAllButton");
    player::frames(5);
    EXPECT_EQ(server.received("ReceiveTaskGift").size(), 1u) << "the other track takes a pass";
    player::click("lockedButton");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UICashierCard"); })) << "which is sold here";
    player::key(Key::Escape);
    player::frames(30);

    // Now the player has it, and only the twin's reward was fetched already.
    ClientData::instance->myQualifies = {New<Qualify>(20001, "")};
    ClientData::changed();
    settle();
    EXPECT_FALSE(page->purchaseButton->object().active());
    EXPECT_TRUE(player::waitFor([] { return !isShown("lockedButton"); })) << "the locks open";
    settle();
    player::click("receivedAllButton");
    settle();
    // The pass opens 111 and 131; 101 and 121 were collected above and must not be asked for
    // again.
    EXPECT_EQ(lastAsked().items(), (std::vector{111, 131}));
}

TEST_F(UITaskGroupTest, TabsLeadToGroupsAndAnUnknownOneCloses) {
    open(-1);
    EXPECT_EQ(page->title->text(), "Festival of First Lights");
    player::click("2@Soup week");
    settle();
    EXPECT_EQ(page->title->text(), "Soup week");
    player::click("1");
    settle();
    EXPECT_EQ(page->title->text(), "First days");
    player::key(Key::Escape);
    player::frames(30);
    open(99);
    EXPECT_FALSE(isShown("prefab_UITaskGroup"));
}
