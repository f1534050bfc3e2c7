/*
 * Builds small pages from template text and checks where the layout puts their widgets: by
 * anchors, in rows and columns, around a notch, and with texts that wrap or shrink. make hangs a
 * page under a new root and runs one frame; place then gives the left and bottom edge, the width
 * and the height, in units counted from the middle of the 2400 by 1080 screen. A change takes
 * effect with the next frame, or when something that depends on it is read. Tests therefore change
 * a thing, run a frame and compare again.
 */
#include "engine/toolkit/layout.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_stack.h"

namespace {

struct LayoutTest : testing::Test {
    void SetUp() override {
        resetAll();
        Screen::open(Screen::Kind::Blind, 2400, 1080);  // wider than the layout
        Template::source([](std::string_view name) -> Text {
            if (name == "pieces/box") return "<object component='UIWidget'/>";
            if (name == "pieces/label") return "<object component='UILabel'/>";
            if (name == "pieces/row") return "<object component='UIStack' flow='Row'/>";
            if (name == "pieces/column") return "<object component='UIStack'/>";
            return nullptr;
        });
    }
    // Earlier roots stay, so one test can hold several pages at once.
    Object& make(const std::string& xml) {
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        Object& made = Template::parse(xml, "test")->make(root);
        runFrame(0.01);
        return made;
    }
    // Left, bottom, width and height in units of the interface.
    static std::string place(const Object& o) {
        // Needs a widget on the object. The corner is in world coordinates but width and height
        // come from the widget itself, so a scale around it would not show in them.
        const UIWidget& w = *o.get<UIWidget>();
        const Vec3 low = w.worldCorners()[0];
        std::ostringstream out;
        out << low.x << " " << low.y << " " << w.width() << " " << w.height();
        return out.str();
    }
};

}  // namespace

TEST_F(LayoutTest, AnchorsHoldEdgesAndStretch) {
    // Without a size a box is 100 by 100, and width='0' still counts as a size. With both edges
    // and a width it is centred between them: from -1200 to 1100 the middle is -50, so 300 wide
    // begins at -200. An aspect covers the area instead of fitting into it: 2400 / 2 = 1200 high.
    const std::tuple<const char*, const char*> cases[] = {
        {"inset='0'", "-1200 -540 2400 1080"},
        {"left='20' bottom='10'", "-1180 -530 100 100"},
        {"right='20' top='10' width='50'", "1130 430 50 100"},
        {"left='20' bottom='10' width='0'", "-1180 -530 0 100"},
        {"left='0' right='100' height='40'", "-1200 -20 2300 40"},
        {"left='0' right='100' width='300'", "-200 -50 300 100"},
        {"inset='0' aspect='2'", "-1200 -600 2400 1200"},
    };
    for (const auto& [attributes, expected] : cases)
        EXPECT_EQ(place(make("<box " + std::string(attributes) + "/>")), expected) << attributes;
}

TEST_F(LayoutTest, SizesDoNotHangOnTheScaleAround) {
    // 300 - 2 * 20 = 260. A size worked out through world coordinates would be lost at scale 0.
    Object& a = make("<box width='300' scale='0'><box inset='20'/></box>");
    EXPECT_EQ(a.child(0).get<UIWidget>()->width(), 260);
}

TEST_F(LayoutTest, AnchorsFollowOtherWidgets) {
    Object& a = make(
        "<object><box name='late' anchor='target' inset='-10'/>"
        "<box name='target' position='100,0' width='80' height='60'><box name='in' right='0'/></box></object>");
    // late names a widget that comes after it. target spans 60 to 140, so an inset of -10 gives 50
    // to 150.
    EXPECT_EQ(place(a.child(0)), "50 -40 100 80");
    EXPECT_EQ(place(a.child(1).child(0)), "40 -50 100 100");
    a.child(1).position({200, 0});
    // target now spans 150 to 250, so late has to be 120 wide, even before a frame has run.
    a.child(1).get<UIWidget>()->width(100);
    EXPECT_EQ(a.child(0).get<UIWidget>()->width(), 120) << "reading takes in what is pending";
    runFrame(0.01);
    EXPECT_EQ(place(a.child(0)), "140 -40 120 80");
    Anchor anchor = a.child(0).get<UIWidget>()->anchor();
    anchor.to = a.get<UIWidget>();
    a.child(0).get<UIWidget>()->anchor(anchor);
    runFrame(0.01);
    EXPECT_EQ(place(a.child(0)), "-1210 -550 2420 1100");
}

TEST_F(LayoutTest, RowsAndColumnsPlaceWhatTheyHold) {
    Object& column = make(R"(<column width="500" padding="10" gap="5">
        <row gap="10" name="row">
            <box width="100" height="40"/> <box stretch="1" height="20"/> <box stretch="3"/> <box width="50"/>
        </row>
        <box height="30" name="wide"/>
        <box width="200" height="30"/>
        <box inset="0" name="back"/>
    </column>)");
    // Inside the padding 480 are left. In the row 480 - 100 - 50 - 3 * 10 = 300 are shared 1 to 3,
    // giving 75 and 225. The column is 100 + 30 + 30 high, plus two gaps of 5 and a padding of 2 *
    // 10: 190. back is anchored, so it covers the column and takes no place among the others.
    EXPECT_EQ(place(column), "-250 -95 500 190");
    EXPECT_EQ(place(column.child(0)), "-240 -15 480 100");
    EXPECT_EQ(place(column.child(0).child(0)), "-240 15 100 40");
    EXPECT_EQ(place(column.child(0).child(1)), "-130 25 75 20");
    EXPECT_EQ(place(column.child(0).child(2)), "-45 -15 225 100");
    EXPECT_EQ(place(column.child(1)), "-240 -50 480 30");
    EXPECT_EQ(place(column.child(2)), "-100 -85 200 30");
    EXPECT_EQ(place(column.child(3)), place(column));

    column.child(1).active(false);
    runFrame(0.01);
    EXPECT_EQ(place(column), "-250 -77.5 500 155") << "hidden ones take no place";
}

TEST_F(LayoutTest, RowsFollowWhateverTheyDependOn) {
    const auto widget = [](Object& o) -> UIWidget& { return *o.get<UIWidget>(); };
    struct Case {
        const char* what;
        std::function<void(Object& page, Object& row)> change;
    };
    const Case cases[] = {
        {"its own width", [&](Object&, Object& row) { widget(row).width(700); }},
        {"its own pivot", [&](Object&, Object& row) { widget(row).pivot({0, 0.5f}); }},
        {"its anchor", [&](Object&, Object& row) { widget(row).inset(30); }},
        {"the width around it", [&](Object& page, Object&) { widget(page).width(900); }},
        {"the screen", [](Object&, Object&) { Screen::open(Screen::Kind::Blind, 1600, 1080); }},
        {"the fonts", [](Object&, Object&) { Fonts::language("zh-Hans"); }},
        {"a text", [](Object&, Object& row) { row.child("text")->get<UILabel>()->text("a longer text"); }},
        {"the size of a text", [](Object&, Object& row) { row.child("text")->get<UILabel>()->fontSize(50); }},
        {"a width", [&](Object&, Object& row) { widget(*row.child("a")).width(10); }},
        {"a share", [&](Object&, Object& row) { widget(*row.child("a")).stretch(2); }},
        {"a disabled widget", [&](Object&, Object& row) { widget(*row.child("a")).enabled(false); }},
        {"a hidden one", [](Object&, Object& row) { row.child("a")->active(false); }},
        {"a shown one", [](Object&, Object& row) { row.child("hidden")->active(true); }},
        {"one in an empty row", [](Object&, Object& row) { row.child("empty")->child(0).active(true); }},
        {"one that goes", [](Object&, Object& row) { row.child("a")->destroy(); }},
        {"one that goes elsewhere", [](Object& page, Object& row) { row.child("a")->parent(page); }},
        {"one that comes", [](Object& page, Object& row) { page.child("guest")->parent(row); }},
        {"a copy", [](Object&, Object& row) { row.child("a")->copy(row); }},
        {"the order", [](Object&, Object& row) { row.child("a")->indexInParent(2); }},
    };
    for (const auto& [what, change] : cases) {
        // Starts afresh for the case, since some of them change the screen or the fonts.
        SetUp();
        // hidden, empty and guest are there for the cases that show a widget or bring one in. The
        // quotation marks are there for the fonts, as their place or width has to change with the
        // language.
        Object& page = make(R"(<box inset="0"><column inset="0">
            <row name="row" stretch="1" pack="Start">
                <box name="a" width="40"/> <box name="b" stretch="1"/> <label name="text" text="中“中”"/>
                <box name="hidden" active="false"/> <row name="empty"><box active="false"/></row>
            </row>
        </column><box name="guest"/></box>)");
        Object& row = *page.child(0).child("row");
        const auto places = [&] {
            // Until a layout finds nothing left to do in the row.
            for (int i = 0; i < 3; i++) widget(page).markChanged(), runFrame(0.01);
            std::string all;
            row.eachInChildren<UIWidget>([&](UIWidget& w) {
                if (w.isOn()) all += w.object().name() + " " + place(w.object()) + "\n";
            });
            return all;
        };
        const std::string before = places();
        change(page, row);
        const std::string after = places();
        EXPECT_NE(after, before) << what;
        // Marking the widgets changed forces a full layout. If it differs from what the change
        // alone brought about, something that depends on the change did not follow it.
        row.eachInChildren<UIWidget>([](UIWidget& w) { w.markChanged(); });
        EXPECT_EQ(after, places()) << what;
    }
}

TEST_F(LayoutTest, SharesCountMoreThanGivenSizesAndBackgroundsHideWithTheLast) {
    Object& row = make(R"(<row width="500" height="60">
        <box name="back" inset="0"/> <box width="100"/> <box width="30" stretch="1"/>
    </row>)");
    // Its share counts, not its 30: 500 - 100 = 400. The height of 100 stays, though the row is 60
    // high.
    EXPECT_EQ(place(row.child(2)), "-150 -50 400 100");
    int painted = 0;
    row.child(0).get<UIWidget>()->fillInstead = [&](auto&) { painted++; };
    const auto isPainted = [&] {
        painted = 0;
        // Marking it changed makes a visible background fill again, so the counter tells a hidden
        // one from one that is merely unchanged.
        row.child(0).get<UIWidget>()->markChanged();
        runFrame(0.01);
        row.getInParents<UIPanel>()->drawList();
        return painted > 0;
    };
    EXPECT_TRUE(isPainted());
    row.child(1).active(false), row.child(2).active(false);
    EXPECT_FALSE(isPainted());
    row.child(2).active(true);
    EXPECT_TRUE(isPainted());
}

TEST_F(LayoutTest, RowsWrapWhereTheirWidthEnds) {
    Object& row = make(R"(<row width="250" gap="10" wraps="true" pack="Start">
        <box width="100" height="40"/> <box width="100" height="20"/> <box width="100" height="30"/>
    </row>)");
    // 100 + 10 + 100 fit into 250, a third box would need 320. The lines are 40 and 30 high with a
    // gap of 10: 80. The box 20 high stands in the middle of its line.
    EXPECT_EQ(place(row), "-125 -40 250 80");
    EXPECT_EQ(place(row.child(0)), "-125 0 100 40");
    EXPECT_EQ(place(row.child(1)), "-15 10 100 20");
    EXPECT_EQ(place(row.child(2)), "-125 -40 100 30");
    row.get<UIWidget>()->width(330);
    runFrame(0.01);
    EXPECT_EQ(place(row.child(2)), "55 -15 100 30") << "all in one line";
}

TEST_F(LayoutTest, NamesGiveWayWhereARowHasNoRoomForAll) {
    Object& row = make(R"(<row width="300" gap="10" pack="Start">
        <column><label text="a name that has no end" ellipsis="true"/></column> <box width="100"/> <box width="40"/>
    </row>)");
    const UILabel& name = *row.child(0).child(0).get<UILabel>();
    // 300 - 100 - 40 - 2 * 10 leaves 140 for the name; the boxes with a given width give nothing
    // up.
    EXPECT_EQ(name.width(), 140);
    EXPECT_EQ(name.layout().items().back().character, U'…');
    EXPECT_EQ(place(row.child(2)), "110 -50 40 100");
    row.get<UIWidget>()->width(900);
    runFrame(0.01);
    EXPECT_EQ(name.layout().items().back().character, U'd') << "and come back";
}

TEST_F(LayoutTest, WhatIsShiftedStaysSoAndComesBack) {
    Object& page = make("<object><box left='20'/><row left='0'><box/></row></object>");
    UIWidget &held = *page.child(0).get<UIWidget>(), &inRow = *page.child(1).child(0).get<UIWidget>();
    // A shift comes on top of the place that the anchor or the row gives. The new height makes a
    // layout run in between, which must not lose it.
    for (UIWidget* w : {&held, &inRow}) w->shift({-60, 5});
    held.height(200);
    runFrame(0.01);
    EXPECT_EQ(place(held.object()), "-1240 -95 100 200");
    EXPECT_EQ(place(inRow.object()), "-1260 -45 100 100");
    for (UIWidget* w : {&held, &inRow}) w->shift({});
    // No frame has run since: taking the shift back acts at once.
    EXPECT_EQ(place(held.object()), "-1180 -100 100 200");
    EXPECT_EQ(place(inRow.object()), "-1200 -50 100 100");
}

TEST_F(LayoutTest, OnlyGroundsLieBehindTheNotch) {
    Object& page = make("<box inset='0'><object/></box>");
    // With a notch of 90, a box whose edges reach both sides of the screen stays, while edges
    // further in move 90 towards the middle. One held on both sides gets narrower: 1480 - 180 =
    // 1300. What is anchored in a box that has moved goes along with it, from -1130 to -1040, and
    // is not moved a second time.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"<box inset='0'/>", "-1200 -540 2400 1080", "-1200 -540 2400 1080"},
        {"<box left='-30' right='0'/>", "-1230 -50 2430 100", "-1230 -50 2430 100"},
        {"<box left='20'/>", "-1180 -50 100 100", "-1090 -50 100 100"},
        {"<box right='20'/>", "1080 -50 100 100", "990 -50 100 100"},
        {"<box left='20' right='900'/>", "-1180 -50 1480 100", "-1090 -50 1300 100"},
        {"<box left='-30' right='0'><box name='in' left='50'/></box>", "-1180 -50 100 100", "-1090 -50 100 100"},
        {"<box left='20' width='400'><box name='in' left='50'/></box>", "-1130 -50 100 100", "-1040 -50 100 100"},
        {"<box width='2400'><box name='in' left='50'/></box>", "-1150 -50 100 100", "-1150 -50 100 100"},
    };
    for (const auto& [xml, whole, behindNotch] : cases) {
        device().notch = 0;
        Object& made = Template::parse(xml, "test")->make(page.child(0));
        const Object& shown = made.childCount() ? made.child(0) : made;
        runFrame(0.01);
        EXPECT_EQ(place(shown), whole) << xml;
        // Nothing else changes, so the frame has to notice the notch by itself.
        device().notch = 90;
        runFrame(0.01);
        EXPECT_EQ(place(shown), behindNotch) << xml;
    }
}

TEST_F(LayoutTest, PicturesGrowWhereTheScreenShowsMore) {
    const auto scale = [this](const char* xml) { return make(xml).scale().x; };
    // The larger of 2400 / 1600 and 1080 / 1080 is taken, so that no edge stays bare.
    EXPECT_FLOAT_EQ(scale("<object component='UICover' pictureWidth='1600' pictureHeight='1080'/>"), 1.5f);
    EXPECT_FLOAT_EQ(scale("<object component='UICover'/>"), 1);
}

TEST_F(LayoutTest, TextsOfAllRootsGetSharpInAWindowOfAnotherSize) {
    Object* const labels[] = {&make("<label text='one'/>"), &make("<label text='two'/>")};
    int painted = 0;
    const auto paint = [&] {
        painted = 0;
        runFrame(0.01);
        for (Object* label : labels) label->getInParents<UIPanel>()->drawList();
    };
    for (Object* label : labels) label->get<UIWidget>()->onPainted = [&] { painted++; };
    paint();
    Screen::open(Screen::Kind::Blind, 1200, 540);
    paint();
    // The smaller window needs letters of another size, so both labels, one under each root, are
    // painted again; after that nothing is left to paint.
    EXPECT_EQ(painted, 2);
    paint();
    EXPECT_EQ(painted, 0);
}

TEST_F(LayoutTest, TextsWrapInTheirColumnAndShrinkInTheirBox) {
    Object& column = make(
        "<column width='300'><label text='one'/><label text='a b c d e f g h i j k l m n o p q r s t u v w x y z'/>"
        "<row><label text='one'/></row></column>");
    const auto height = [&](int i) { return column.child(i).get<UIWidget>()->height(); };
    EXPECT_EQ(column.child(0).get<UIWidget>()->width(), 300);
    EXPECT_GT(height(1), height(0));
    EXPECT_EQ(column.get<UIWidget>()->height(), height(0) + height(1) + height(2));
    // Inside a row a text keeps its own width instead of taking the 300 of the column.
    EXPECT_LT(column.child(2).child(0).get<UIWidget>()->width(), 100);

    UILabel& label = *column.child(1).get<UILabel>();
    // This gives a text of several lines the height of one. It shrinks to fit, keeps its size once
    // shrinking is off, and with an ellipsis is cut to a single line.
    label.size(300, height(0));
    EXPECT_LT(label.layout().fontSize(), float(label.fontSize()));
    label.shrinks(false);
    EXPECT_EQ(label.layout().fontSize(), float(label.fontSize()));
    label.ellipsis(true);
    EXPECT_EQ(label.layout().lines().size(), 1u);
    EXPECT_EQ(label.layout().items().back().character, U'…');
}
