/*
 * Tests components that templates configure through attributes: a panel that opens one page for
 * each toggle, a question with two answers and a row of tags. The fixture takes the game to the
 * lobby, because open() builds the parsed template below the lobby's page root. The tests then set
 * toggles, click buttons or pass data and look at what is active.
 */
#include "ui/pages/ui_open_panel.h"

#include "engine/template/template.h"
#include "lobby/lobby_mode.h"
#include "tests/support/road.h"
#include "ui/controls/quick_pop_up_msg.h"
#include "ui/tiles/ui_tag.h"

namespace {

struct UIOpenPanelTest : RoadTest {
    UIOpenPanelTest() { launch(), reachStart(), reachLobby(); }
    static Object& open(const char* xml) { return Template::parse(xml, "page")->make(LobbyMode::instance->PageRoot); }
    // As if it had been opened before.
    static UIViewFlow& page(const char* name) {
        // The name has to fit the button: bundleName "#test" and uiName "#bag" lead to "test_bag".
        // The page starts inactive, so being active later proves that the toggle opened it.
        Object& o = Object::make(name, LobbyMode::instance->PageRoot);
        o.active(false);
        return o.add<UIViewFlow>();
    }
};

}  // namespace

TEST_F(UIOpenPanelTest, ShowsThePageOfOneToggleAtATime) {
    const UIViewFlow &bag = page("test_bag"), &gear = page("test_gear");
    UIOpenPanel& panel = *open(R"(<panel component="UIOpenPanel" isRootUI="false" uiToggle="a, b">
        <tab name="a" component="OpenLobbyUIButton" bundleName="#test" uiName="#bag" isRoot="false"/>
        <tab name="b" component="OpenLobbyUIButton" bundleName="#test" uiName="#gear" specifyDisplayType="weapon"
             isRoot="false"/></panel>)")
                              .get<UIOpenPanel>();
    player::frames(1);
    // No toggle is on yet, hence -1 and no page.
    EXPECT_EQ(panel.GetActiveToggleIndex(), -1);
    panel.uiToggle[0]->value(true);
    EXPECT_TRUE(bag.object().active());
    // Switching on the second toggle closes the page of the first, and the button hands its
    // specifyDisplayType to the page it opens.
    panel.uiToggle[1]->value(true);
    EXPECT_FALSE(bag.object().active());
    EXPECT_EQ(gear.displayType, "weapon");
    panel.Close();
    EXPECT_FALSE(gear.object().active());
    panel.object().active(true);
    EXPECT_TRUE(gear.object().active()) << "it comes back as it was left";
    EXPECT_FALSE(open("<panel component='UIOpenPanel'/>").active()) << "without toggles there is nothing to open";
}

TEST_F(UIOpenPanelTest, TemplatesAskByThemselves) {
    QuickPopUpMsg& question = *open(R"(<box component="QuickPopUpMsg" titleKey="ui_new" msgKey="#Throw it away?"
        useNoCallback="true" yesKey="Yes" noKey="No"/>)")
                                   .get<QuickPopUpMsg>();
    std::string answers;
    question.yseCallback.add([&] { answers += "yes "; });
    question.noCallback.add([&] { answers += "no "; });
    // Both callbacks stay registered over the two rounds, so "yes no " proves that each button
    // runs its own callback once and leaves the other alone.
    for (const char* const button : {"ButtonYes", "ButtonNo"}) {
        question.TriggerPopUpMsg();
        EXPECT_EQ(message(), "Throw it away?");
        player::click(button);
    }
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(UIOpenPanelTest, TagsStandInOneTextAndHideWithoutAny) {
    // The attribute tagRoot refers to the box by its name, while the label is found through a name
    // equal to that of the field.
    UITag& tag = *open("<row component='UITag' tagRoot='root'><box name='root'><label name='tagLabel'/></box></row>")
                      .get<UITag>();
    tag.Setup({});
    EXPECT_FALSE(tag.tagRoot->active());
    const auto tags = TagData::GetInstance()->GetTable();
    // Guards tags[0] below, which needs at least one row in the table.
    ASSERT_FALSE(tags.empty());
    tag.Setup({tags[0]});
    EXPECT_TRUE(tag.tagRoot->active());
    EXPECT_NE(tag.tagLabel->text(), "");
}
