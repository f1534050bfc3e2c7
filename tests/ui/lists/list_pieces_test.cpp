/*
 * Builds lists from XML templates and checks how they lay out, size and scroll their rows on a
 * real screen. show makes a page and remembers the first BaseScrollView in it as list; fill then
 * puts numbered rows into whatever list points to, and place measures one of them. Tests that need
 * other row heights set heightOf before fill. Lists that recycle their cells are filled through
 * CreateRecycle instead.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_widget.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/larger_while_few.h"

namespace {

struct ListPiecesTest : testing::Test {
    Object& show(const std::string& xml) {
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        Object& page = Template::parse(xml, "page")->make(root);
        list = page.getInChildren<BaseScrollView>();
        player::frames(2);
        return page;
    }
    void fill(int count, int toTop = 0) {
        List<int> items;
        for (int i = 0; i < count; i++) items.add(i);
        list->SetSort(true ? BaseScrollView::SortByNumericNameAscending : BaseScrollView::SortByNumericNameDesc);
        Tasks::start(nullptr, list->ShowList(
                                  items,
                                  [this](int i, int, BaseScrollViewObject& row, bool&) {
                                      if (heightOf) row.object().get<UIWidget>()->height(heightOf(i));
                                  },
                                  nullptr, toTop));
        player::frames(3);
    }
    // In the list's window, from its upper left corner.
    Rect place(int i) const {
        const Object& row = list->GetObject(i)->object();
        const Rect window = list->ScrollView->panel().clipArea(), area = row.get<UIWidget>()->area();
        const Vec2 at = row.matrixIn(list->ScrollView->object()).origin.xy();
        // Heights in the engine grow upwards, so y is turned round here: 0 is the window's upper
        // edge, and a negative y means the row has been scrolled out above it.
        return {at.x + area.x - window.x, window.top() - at.y - area.top(), area.width, area.height};
    }

    SampleWorld world;
    Ref<BaseScrollView> list;
    std::function<int(int)> heightOf;
};

}  // namespace

TEST_F(ListPiecesTest, APageFilledWhileItIsHiddenOpensWhereItWasToldTo) {
    NEEDS_SCREEN(1920, 1080);
    Object& page = show(R"(<box inset="0" active="false"><list left="100" right="100" top="100" bottom="100">
        <entry name="ObjectTemplate" component="BaseScrollViewObject"/></list></box>)");
    fill(40, 3);
    page.active(true);
    player::frames(1);
    // The list is 1080 - 100 - 100 = 880 high, so the last row must end there.
    EXPECT_NEAR(place(39).y + place(39).height, 880, 1) << "seen at its end at once";
    EXPECT_EQ(place(39).width, 1720) << "as wide as the list";
    page.active(false);
    fill(40, 1);
    // This second fill asks for no place, and must not undo the request for the top made by the
    // one before while the page was hidden.
    fill(40);
    page.active(true);
    player::frames(1);
    EXPECT_NEAR(place(0).y, 0, 7);
}

TEST_F(ListPiecesTest, InADialogTheListIsAsHighAsItsRows) {
    NEEDS_SCREEN(1920, 1080);
    show(R"(<list component="HighAsRows" width="800" height="640" cellHeight="100" least="150">
        <entry name="ObjectTemplate" component="BaseScrollViewObject"/></list>)");
    // 0 rows give the least height of 150, and 20 rows would need 2000 but stop at the 640 of the
    // template. The last case checks that the list shrinks again after that.
    for (const auto& [rows, height] : {std::pair(0, 150), {3, 300}, {20, 640}, {2, 200}}) {
        fill(rows);
        EXPECT_EQ(list->object().get<UIWidget>()->height(), height) << rows;
    }
}

TEST_F(ListPiecesTest, TilesAreAsLargeAsAllOfThemFitTheWindow) {
    const LargerWhileFew& larger = Object::make("grid").add<LargerWhileFew>();
    // Each case is count, scale and tiles per line. Six tiles in one line give 1800 / (6 * 200) =
    // 1.5. Eight do better in two lines, 800 / (2 * 300) = 1.33, than in one, 1800 / 1600 = 1.125.
    // A single tile could reach 800 / 300 = 2.67 but stops at 1.9. From 18 on nothing can be
    // enlarged, which is told by scale 1 and 0 per line.
    const std::tuple<int, float, int> cases[] = {{0, 1, 0},      {1, 1.9f, 1}, {6, 1.5f, 6}, {8, 1.33f, 4},
                                                 {16, 1.12f, 8}, {18, 1, 0},   {500, 1, 0}};
    for (const auto& [count, scale, perLine] : cases) {
        const LargerWhileFew::Fit fit = larger.fit({1800, 800}, {200, 300}, count);
        EXPECT_NEAR(fit.scale, scale, 0.01f) << count;
        EXPECT_EQ(fit.perLine, perLine) << count;
    }
}

TEST_F(ListPiecesTest, RowsOfAnyHeightFollowOneAnotherFromTheTop) {
    NEEDS_SCREEN(1920, 1080);
    show(R"(<box inset="0"><list style="uneven" height="600">
        <entry name="ObjectTemplate" component="BaseScrollViewObject"/></list></box>)");
    heightOf = [](int i) { return 100 + 50 * (i % 3); };
    fill(9);
    EXPECT_EQ(place(0), (Rect{0, 6, 800, 100}));
    // 12 lie between two rows: the first ends at 6 + 100 = 106 and the second begins at 118, ends
    // at 268 and is followed by the third at 280.
    EXPECT_EQ(place(1), (Rect{0, 118, 800, 150}));
    EXPECT_EQ(place(2), (Rect{0, 280, 800, 200}));
    // Between two rows.
    player::drag({960, 540 + 300 - 112}, {960, 900});
    // The drag starts 112 below the window's upper edge, in the gap from 106 to 118, so the view
    // must also take touches that hit no row.
    EXPECT_LT(place(0).y, -50);
}

TEST_F(ListPiecesTest, TilesFillTheirListWhateverItsWidth) {
    NEEDS_SCREEN(1920, 1080);
    for (const char* style : {"", "style=\"long\""}) {
        show(std::string("<box inset=\"0\"><list ") + style +
             R"( width="950" cellWidth="180" cellHeight="180" maxPerLine="0">
            <tile name="ObjectTemplate" component="BaseScrollViewObject"/></list></box>)");
        if (list->IsRecycleObjectPool) {
            list->CreateRecycle<BaseScrollViewObject>(List<int>{1, 2, 3, 4, 5, 6, 7}, nullptr);
            // Five cells of 180 fit into 950 and leave 50, so each gets 10 more and the step is
            // 190. Seven entries then need two lines.
            EXPECT_EQ(list->RecycleGrid->state().m_dataArrangeNum, 2);
            EXPECT_EQ(list->RecycleGrid->placeOf(0, 1).x, 190);
            continue;
        }
        fill(7);
        EXPECT_EQ(place(4).y, place(0).y);
        EXPECT_EQ(place(5).x, place(0).x);
        EXPECT_EQ(place(1).x - place(0).x, 190) << "with what five of them leave";
    }
}

TEST_F(ListPiecesTest, EachDragMovesTheNearestViewThatCanGoThatWay) {
    NEEDS_SCREEN(1920, 1080);
    Object& page = show(R"(<box inset="0"><list style="uneven" height="600">
        <box name="ObjectTemplate" component="BaseScrollViewObject" height="200">
            <list name="strip" style="sideways"><toggle name="ObjectTemplate" component="BaseScrollViewObject"/></list>
        </box></list></box>)");
    fill(6);
    const Ref<BaseScrollView> whole = list;
    // From here on list is the strip inside row 1, so the next fill goes into the strip, while
    // whole keeps the outer list.
    list = page.getInChildren<BaseScrollView>()->GetObject(1)->object().child("strip")->get<BaseScrollView>();
    fill(12);
    const Vec3 before = list->ScrollView->object().position();
    const Vec2 toggle{560 + 90, 540};
    // An upward drag that starts on the strip has to move the outer list, as the strip goes
    // sideways. The second drag is the reverse case.
    player::drag(toggle, toggle + Vec2{0, 150});
    EXPECT_EQ(list->ScrollView->object().position(), before);
    EXPECT_GT(whole->ScrollView->dragAmount().y, 0);
    whole->ScrollView->resetPosition();
    player::frames(60);
    player::drag(toggle + Vec2{200, 0}, toggle);
    EXPECT_GT(list->ScrollView->dragAmount().x, 0);
    EXPECT_EQ(whole->ScrollView->dragAmount().y, 0);
}

TEST_F(ListPiecesTest, AScrollViewInARowKeepsItsWindow) {
    NEEDS_SCREEN(1920, 1080);
    Object& page = show(R"(<row><box width="100" height="50"/>
        <panel name="view" component="UIWidget UIScrollView" clips="true" width="300" height="300">
            <box width="300" height="900"/></panel></row>)");
    UIScrollView& view = *page.getInChildren<UIScrollView>();
    const auto window = [&] { return view.panel().worldCorners()[0]; };
    view.resetPosition();
    const Vec3 before = window();
    view.moveRelative({0, 200});
    page.child(0).get<UIWidget>()->height(60);
    player::frames(2);
    EXPECT_EQ(window(), before);
    // The content is 900 high and the window 300, so at the top the offset is 450 - 150 = 300, and
    // scrolling by 200 leaves 100. The new layout of the row must not reset that.
    EXPECT_EQ(view.panel().clipOffset().y, 100);
}

TEST_F(ListPiecesTest, APageMayGoWhileItsFirstCellsCome) {
    NEEDS_SCREEN(1920, 1080);
    Object& page = show(R"(<box inset="0"><list style="long" asyncLoad="true">
        <entry name="ObjectTemplate" component="BaseScrollViewObject"/></list></box>)");
    list->CreateRecycle<BaseScrollViewObject>(List<int>{1, 2, 3, 4, 5, 6, 7}, nullptr);
    player::frames(1);
    const LogCapture log;
    // One frame after the start cells are still due. Destroying the page has to end their loading
    // without a line in the log.
    page.destroy();
    player::frames(5);
    EXPECT_EQ(log.lines.size(), 0u);
}
