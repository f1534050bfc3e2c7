/*
 * Drives the title page of the profile and the general item picker as a player would. The fixture
 * walks from launch through the lobby to ProfileUI, so a test starts with that page open. Results
 * are read from the client's own profile or from the picker's callback, after enough frames for
 * the click to take effect.
 */
#include "items/item_selector_title.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/user_info.h"
#include "tests/support/road.h"
#include "ui/tiles/ui_item.h"

struct ItemSelectorTitleTest : RoadTest {
    ItemSelectorTitleTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(), answer("ProfileUI"); }
    static void answer(const char* button) {
        player::click(button);
        player::frames(60);
    }
    // Needs the profile page in front, because it opens the list through editTitle. An id without
    // a row selects nothing and raises no error.
    static void choose(int id) {
        answer("editTitle");
        const auto page = LobbyMode::instance->GetUI("prefab", "TitleSelector")->get<ItemSelector_title>();
        for (const auto& row : page->scrollView->GetObjects())
            if (row->object().get<UIItem>()->itemID == id) row->object().get<UIItem>()->OnClk();
        player::frames(10);
    }
    static int worn() { return ClientData::instance->myProfile->titleID; }
};

TEST_F(ItemSelectorTitleTest, ThePlayerWearsAnOwnedTitleOrNone) {
    constexpr int kOwned = 10712, kLocked = 10714;
    const int before = worn();
    choose(kLocked);
    player::tryClick("submitBtn");
    player::frames(60);
    EXPECT_TRUE(isShown("cannotOKHint"));
    EXPECT_EQ(worn(), before);
    player::key(Key::Escape);
    player::frames(30);
    answer("editTitle");
    player::click(toText(kOwned)), player::frames(10);  // as guides point at it
    EXPECT_TRUE(isShown("hpLabel")) << "what all of them add";
    player::click("orderBtn"), player::frames(30);
    answer("submitBtn");
    EXPECT_EQ(worn(), kOwned) << "wherever it stands by now";
    choose(kOwned);
    answer("removeBtn");
    // Zero and negative ids both count as wearing no title.
    EXPECT_LE(worn(), 0);
    EXPECT_TRUE(isShown("noTitle"));
}

TEST_F(ItemSelectorTitleTest, OtherThingsArePickedWithOneTap) {
    constexpr int kBook = 10012;
    int picked = 0;
    // A null item is how the picker reports removal. It becomes -1, while the initial 0 would show
    // that the callback had not run.
    const auto pick = [&](const Shared<Item>& item) { picked = item ? item->id : -1; };
    const auto picker = ItemSelector::Open();
    picker->InitializeSelector("ItemPanel", pick);
    player::frames(30);
    player::click(toText(kBook)), player::frames(5);
    EXPECT_EQ(picked, kBook);
    EXPECT_FALSE(picker->object().active());
    // The picker has hidden itself after the first choice, and the same object must open again.
    picker->InitializeSelector("ItemPanel", pick);
    player::frames(30);
    player::click("removeBtn"), player::frames(5);
    EXPECT_EQ(picked, -1);
}
