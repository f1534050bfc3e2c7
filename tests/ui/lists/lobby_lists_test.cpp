/*
 * Plays through the real lobby to check two controls above its lists: the sort and filter dialogs
 * and the row of tabs. page takes the game to the lobby and builds a small template under its
 * PageRoot; the tests then click objects by name and count the callbacks. A dialog hands its
 * choice back on Ok, not on the click.
 */
#include "engine/template/template.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/lists/ui_tab.h"
#include "ui/lists/ui_tab_object.h"

struct LobbyListsTest : RoadTest {
    Object& page(const std::string& xml) {
        // PageRoot belongs to the running lobby, so the three steps must come first and in this
        // order.
        launch(), reachStart(), reachLobby();
        Object& page = Template::parse(xml, "page")->make(LobbyMode::instance->PageRoot);
        player::frames(3);
        return page;
    }
};

TEST_F(LobbyListsTest, TheChoiceOfSortAndFilterComesBackToItsList) {
    UISortNFilterHint& sorting =
        *page(R"(<panel><sorting component="UISortNFilterHint"/></panel>)").getInChildren<UISortNFilterHint>();
    int changes = 0;
    sorting.Initialize(DisplayTypeData::CARD, [&] { changes++; });
    player::frames(5);
    player::click("openUiBtn");
    player::click("CardPanel_006");
    player::frames(20);
    takePicture("sort");
    EXPECT_EQ(sorting.sortType, "GAIN") << "nothing changes before OK";
    LobbyMode::GetSortNFilterUI("prefab", "UISort")->Ok();
    EXPECT_EQ(sorting.sortType, "LEVEL");
    EXPECT_EQ(changes, 1);

    player::click("openUiBtn_filter");
    player::click("CardPanel_001");
    player::click("CardPanel_002");
    // The second click on 001 takes it back, which leaves 002. The panels count from 0, so that is
    // displayFilter[2].
    player::click("CardPanel_001");
    player::frames(20);
    takePicture("filter");
    LobbyMode::GetSortNFilterUI("prefab", "UIFilter")->Ok();
    EXPECT_EQ(sorting.filterList.items(), std::vector<Text>{sorting.displayFilter[2]});
    EXPECT_EQ(changes, 2);
}

TEST_F(LobbyListsTest, TabsTellWhichOneIsOpen) {
    // The new variable hides the method of the same name, hence this->.
    Object& page = this->page(R"(<panel><box component="UITab" width="1200" height="100">
        <list style="sideways" name="scrollView" width="1200" height="100" cellWidth="280">
            <tab style="row" name="ObjectTemplate" component="UITabObject" displayType="quest"
                 hint.component="HintUISetByKey" onClick="UITabObject.OnClk"/>
        </list></box></panel>)");
    UITab& tabs = *page.getInChildren<UITab>();
    std::string told;
    tabs.Initialize("BattleArea", [&] { told += tabs.activeTab + " "; });
    EXPECT_TRUE(player::waitFor([&] { return tabs.IsInitializeFinished(); }, 1));
    EXPECT_EQ(tabs.activeTab, "tab_0");
    // Opening the first tab during Initialize does not run the callback.
    EXPECT_EQ(told, "");
    const auto rows = tabs.scrollView->GetSortObjects();
    ASSERT_EQ(rows.size(), 3u);
    player::click("00001");
    player::click("00001");
    player::frames(90);
    takePicture("tabs");
    // Two clicks on the same tab tell of it once.
    EXPECT_EQ(told, "tab_1 ");
    for (const auto& row : rows) EXPECT_EQ(row->get<UITabObject>()->isThis, row == rows[1]);
    tabs.Initialize("BattleArea", nullptr);
    // A second Initialize keeps the tab that is open and does not go back to tab_0.
    EXPECT_EQ(tabs.activeTab, "tab_1") << "only once";
}
