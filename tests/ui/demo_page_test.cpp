/*
 * Builds a shop screen from a text template, plays it with clicks, a drag and typing, and compares
 * the titles in view with the expected ones. The template names the controls and the operations
 * they call. DemoPage reads the controls, filters and sorts the shared wares and hands the result
 * to the recycling list, where DemoRow fills the rows. The test then reads the rows back by their
 * height on the screen. Its steps build on one another: order, tab and search text stay set from
 * one step to the next.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_input.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/controls/ui_toggle.h"
#include "ui/lists/base_scroll_view.h"

namespace {

// The names in here have to match the slots and operations of the two components below. allTab and
// cheapFirst have no slot: Refresh reads rareTab and dearFirst alone and takes the other one of
// the group as chosen when they are off.
const char* const kPage = R"(<box component="DemoPage" inset="0">
    <texture mainTexture="2D/ferry_sky" inset="0"/>
    <window title="Lantern shop" width="1000">
        <column gap="0">
            <row gap="8" align="End">
                <tab name="allTab" text="All" group="1" startsOn="true" onChange="DemoPage.Refresh"/>
                <tab name="rareTab" text="Rare" group="1" onChange="DemoPage.Refresh"/>
                <input name="search" hint="Search" width="340" height="76" onChange="DemoPage.Refresh"/>
            </row>
            <column padding="34,16" width="928">
                <sprite sprite="inset" inset="0"/>
                <list style="long" name="list" height="540" cellHeight="132">
                    <entry name="ObjectTemplate" component="DemoRow">
                        <tile name="picture" width="96" height="96" atlas="icon/icons"/>
                        <column align="Start" gap="2" stretch="1">
                            <label style="left" name="title" bold="true"/>
                            <label style="note" name="note" alignment="Left"/>
                        </column>
                        <button name="buy" style="primary" text="Buy" width="180" height="84" onClick="DemoRow.Buy"/>
                    </entry>
                </list>
            </column>
        </column>
        <row gap="40">
            <radio name="cheapFirst" text="Cheap first" group="2" startsOn="true" onChange="DemoPage.Refresh"/>
            <radio name="dearFirst" text="Dear first" group="2" onChange="DemoPage.Refresh"/>
            <button name="toEnd" text="To the end" width="260" onClick="DemoPage.ToEnd"/>
        </row>
    </window>
</box>)";

struct Ware {
    std::string name;
    const char* icon;
    int price, rarity;
};

// Built at the first call and kept for the whole run, so Refresh copies shared pointers and not
// the wares themselves.
const List<Shared<Ware>>& wares() {
    static const auto all = [] {
        constexpr std::pair<const char*, const char*> kinds[] = {{"Lantern", "lamp"},  {"Wand", "wand"},
                                                                 {"Potion", "potion"}, {"Coat", "coat"},
                                                                 {"Ring", "ring"},     {"Key", "key"}};
        List<Shared<Ware>> all;
        for (int i = 1; i <= 5000; i++) {
            // Counting starts at 1, so the first ware is "Wand 1" and Lantern gets the multiples
            // of 6, such as 3162.
            const auto& [name, icon] = kinds[i % 6];
            // The remainder is taken before 50 is added: number 973 gives 36001 % 9000 = 1 and
            // costs 51. As 37 and 9000 share no factor, no two of the wares cost the same, and
            // either order has just one result.
            all.add(New<Ware>(Ware{format("{0} {1}", name, i), icon, 50 + i * 37 % 9000, 1 + i % 5}));
        }
        return all;
    }();
    return all;
}

class DemoRow : public BaseScrollViewObject {
    COMPONENT(DemoRow, BaseScrollViewObject)
public:
    SLOT(UILabel, title);
    SLOT(UILabel, note);
    SLOT(Object, picture);
    OPERATION(Buy)
    void Buy() { bought = title->text(); }
    static Text bought;

    // Has to set whatever differs between two wares, because a recycled row still carries what it
    // showed before.
    void Show(const Ware& ware) {
        title->text(ware.name);
        note->text(format("{0} G", ware.price));
        picture->child("stuffIcon")->get<UISprite>()->spriteName(ware.icon);
        picture->child("ground")->get<UISprite>()->spriteName(format("tile_{0}", ware.rarity));
        picture->child("borderIcon")->get<UISprite>()->spriteName(format("border_{0}", ware.rarity));
    }
};
DEFINE_COMPONENT(DemoRow)
Text DemoRow::bought;

// A screen as games have them: what it looks like stands in its template, what it does stands here.
class DemoPage : public Component {
    COMPONENT(DemoPage, Component)
public:
    SLOT(BaseScrollView, list);
    SLOT(UIToggle, rareTab);
    SLOT(UIToggle, dearFirst);
    SLOT(UIInput, search);
    OPERATION(Refresh)
    OPERATION(ToEnd)

    void Refresh() {
        List<Shared<Ware>> shown;
        // An empty search text is found at the start of any name and so filters nothing. The
        // number is part of the name: "499" finds 1499 as well as 4990.
        for (const Shared<Ware>& ware : wares())
            if ((!rareTab->value() || ware->rarity >= 4) && ware->name.find(search->value()) != std::string::npos)
                shown.add(ware);
        // Negated prices sorted upwards put the dearest ware first, so one sort serves both
        // directions.
        const int way = dearFirst->value() ? -1 : 1;
        std::ranges::stable_sort(shown.items(), {}, [way](const auto& ware) { return way * ware->price; });
        list->about(nullptr);
        list->CreateRecycle<DemoRow>(shown,
                                     [](const auto& wares, int i, DemoRow& row, auto) { row.Show(*wares[size_t(i)]); });
    }
    void ToEnd() { list->RecycleGrid->MoveToIndex(list->RecycleGrid->GetDatas().count() - 1); }
};
DEFINE_COMPONENT(DemoPage)

struct DemoPageTest : testing::Test {
    void SetUp() override {
        openTestScreen(1920, 1080);
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        page = Template::parse(kPage, "page")->make(root).get<DemoPage>();
        player::frames(2);
    }
    // The titles in view, from the top.
    std::string shown() const {
        // The map sorts its keys upwards, so the negated height puts the topmost row first.
        std::map<float, Text> rows;
        for (const auto& row : page->list->GetObjects())
            rows[-row->object().worldPosition().y] = dynamic_cast<DemoRow&>(*row).title->text();
        std::string all;
        // A height of 540 with cells of 132 has room for four whole rows; the bounds leave out
        // rows that lie outside the view.
        for (const auto& [y, title] : rows)
            if (y > -250 && y < 250) all += title + ", ";
        return all;
    }
    SampleWorld world{"icon"};
    Ref<DemoPage> page;
};

}  // namespace

TEST_F(DemoPageTest, IsPlayedByClicks) {
    NEEDS_SCREEN(1920, 1080);
    player::frames(20);
    takePicture("demo_page");
    EXPECT_EQ(shown(), "Wand 973, Potion 1946, Coat 2919, Ring 3892, ");
    player::click("dearFirst");
    // Number 4135 gives 152995 % 9000 = 8995, a price of 9045, the highest there is.
    EXPECT_EQ(shown(), "Wand 4135, Lantern 3162, Key 2189, Ring 1216, ");
    player::click("rareTab");
    player::click("toEnd");
    // Still the dearest first, so the cheapest ware, 973, comes last. 1946 and 3892 are nearly as
    // cheap, but their rarities of 2 and 3 keep them out.
    EXPECT_EQ(shown(), "Wand 3649, Key 1703, Coat 2919, Wand 973, ");

    player::drag({960, 600}, {960, 300});
    EXPECT_EQ(DemoRow::bought, "") << "a drag is no click";
    EXPECT_EQ(shown().find("973"), std::string::npos) << "scrolled back";
    player::click("search");
    player::type("499");
    // Tab and order still hold: 4995 to 4997 have the rarities 1 to 3 and are missing.
    EXPECT_EQ(shown(), "Wand 4999, Lantern 4998, Potion 4994, Wand 4993, ");
    player::frames(20);
    takePicture("demo_page_search");
    player::click("buy");
    EXPECT_EQ(DemoRow::bought, "Wand 4999");
}
