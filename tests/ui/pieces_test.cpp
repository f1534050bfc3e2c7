/*
 * Tests the building blocks of pages as templates write them. show() parses the XML, builds it
 * below a fresh root and lets two frames pass before the page is looked at. One test puts many
 * pieces on a single page and expects a silent log; the other fills a scrolling list, drags it and
 * compares the scroll bar with the list.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/lists/base_scroll_view.h"

namespace {
struct PiecesTest : testing::Test {
    Object& show(const std::string& xml) {
        Object& root = Object::make("root");
        // Root and panel are added before the template is built, so the page is created inside a
        // complete interface.
        root.add<UIRoot>();
        root.add<UIPanel>();
        Object& page = Template::parse(xml, "page")->make(root);
        player::frames(2);
        return page;
    }
    SampleWorld world;
};
}  // namespace

TEST_F(PiecesTest, AllOfThemMakeOnePage) {
    NEEDS_SCREEN(1920, 1080);
    // Starts before the page is parsed, so that messages from parsing, building and drawing all
    // count against the test.
    const LogCapture log;
    show(R"(<box inset="0">
    <texture mainTexture="2D/ferry_sky"/>
    <row gap="60">
    <window title="Lantern shop" closes="true">
        <row gap="8"><tab text="Cards" group="1" startsOn="true"/><tab text="Items" group="1"/></row>
        <row gap="40"><toggle/><toggle startsOn="true"/><checkbox text="Sound" startsOn="true"/><radio text="Low"/></row>
        <bar value="0.7"/><bar style="health" value="0.4"/>
        <slider value="0.5"/>
        <input hint="Your name"/>
        <row><tile icon="icon_gift" amount="12"/><tile ground="tile_3" border="border_3" icon="icon_star"/></row>
        <row><button text="Later"/><button style="primary" text="Buy"/></row>
    </window>
    <column>
        <label style="title" text="A title"/>
        <label style="light" text="Light text"/>
        <entry><sprite sprite="icon_map"/><label text="A row with a longer text"/></entry>
        <entry back="row_on"><sprite sprite="icon_map"/><label text="Chosen"/></entry>
        <row><button style="round" icon="icon_gear"/><button style="night" icon="icon_back"/><button style="gold" icon="icon_gift"/></row>
        <row><button style="danger" text="Delete"/><button text="Disabled for now" clickable="false"/></row>
    </column></row></box>)");
    takePicture("pieces");
    EXPECT_EQ(log.lines.size(), 0u);
}

TEST_F(PiecesTest, AListScrollsItsRowsAndShowsHowFar) {
    NEEDS_SCREEN(1920, 1080);
    Object& page = show(R"(<window title="Messages" width="980">
        <list height="560">
            <entry name="ObjectTemplate" component="BaseScrollViewObject">
                <sprite sprite="icon_map" color="#3b2f5c"/><label name="title"/>
            </entry>
        </list></window>)");
    BaseScrollView& list = *page.getInChildren<BaseScrollView>();
    const auto fill = [](int, int number, BaseScrollViewObject& row, bool&) {
        row.object().child("title")->get<UILabel>()->text(format("Message {0}", number));
    };
    // ShowList() returns a task that the list itself runs; the frames after it give it time to
    // create the rows.
    list.startTask(list.ShowList(List<int>{1, 2, 3, 4, 5, 6, 7, 8, 9}, fill));
    player::frames(2);
    const UIScrollBar& bar = *page.getInChildren<UIScrollBar>();
    EXPECT_EQ(bar.value(), 0);
    player::drag({960, 400}, {960, 640});
    // Lets the list come to rest, since bar and list are compared for exact equality below.
    player::frames(60);
    takePicture("list");
    EXPECT_EQ(bar.value(), list.ScrollView->dragAmount().y);
    EXPECT_GT(bar.value(), 0.2f);
    // Nine steps of 132 less the last 12 make the content 1176 high. The view shows 560 of it, and
    // the handle takes the same share of its 560 long track: 560 * 560 / 1176 is about 267.
    EXPECT_NEAR(float(bar.foreground->height()), 560 * 560 / (9 * 132 - 12.f), 2);
}
