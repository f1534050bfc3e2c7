/*
 * Tests gear sets and single pieces on a companion's page. The fixture opens Pip's page with her
 * equipment showing, and the tests then go through the set panel or the piece selector. What she
 * wears is always read from the client's card and asset data, so the comparisons hold whatever the
 * page displays. Refused and half-finished requests must end with her old gear back and no loading
 * screen left open.
 */
#include "cards/chara_profile.h"
#include "items/equipment_list/ui_asset_panel.h"
#include "items/ui_preset_card.h"
#include "items/ui_preset_panel.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"
#include "net/user_info.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_tab.h"
#include "ui/tiles/ui_template_card.h"

namespace {

constexpr int kPip = 1001;

// From Pip's page, who wears a wand and a coat.
struct PresetTest : RoadTest {
    PresetTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::frames(150);
        player::click("companions");
        player::click(toText(kPip));
        player::click("equipToggle");
    }
    // Searches the list at every call, so worn() sees the card as it stands after the latest
    // reply.
    static Shared<Card> pip() {
        return ClientData::instance->myCards.find([](const auto& card) { return card->id == kPip; });
    }
    // What she wears by places, a kind of piece each.
    static std::string worn() {
        std::string all;
        for (int slot = 0; slot < 4; slot++) {
            // A place holds a reference to an owned asset, and the asset gives the item id. An
            // empty place finds no asset and becomes a dash.
            const auto piece = ClientData::instance->myAssets.get(pip()->reference.get("weaponslot@" + toText(slot)));
            // The blank follows the last piece too, so expected strings must end with one: a wand
            // and a coat alone give "30001 30002 - - ".
            all += (piece ? toText(piece->id) : "-") + " ";
        }
        return all;
    }
    // The set panel must be open already. Its rows count from 0, as GetPreset does.
    static Ref<UIPresetCard> row(int index) {
        const auto panel = LobbyMode::instance->GetUI("prefab", "UIPresetPanel")->get<UIPresetPanel>();
        return panel->view->GetObject(index)->object().get<UIPresetCard>();
    }
    static void answer(const char* button) {
        player::click(button);
        player::frames(60);
    }
};

// Pip's gear at the start, and the pieces of set 0.
constexpr const char *kBefore = "30001 30002 - - ", *kSet = "30023 30026 30003 30009 ";

}  // namespace

TEST_F(PresetTest, ASetTakesThePlaceOfWhatWasWorn) {
    ASSERT_EQ(worn(), kBefore);
    const auto nori = ClientData::instance->myCards.find([](const auto& card) { return card->id == 1002; });
    const auto set = ClientData::instance->GetPreset(0)->reference;
    // Binds the first piece of the set to Nori, so that wearing it takes something from another
    // card and the question has to name her.
    ClientData::instance->myAssets.get(set.get("weaponslot@0"))->bindingAssetID = nori->assetID;
    answer("wearPresetBtn");
    // The same tap wears or saves a set, depending on which button opened the panel.
    row(0)->SelectThis();
    EXPECT_NE(message().find("It takes gear from Nori."), std::string::npos) << message();
    answer("ButtonYes");
    EXPECT_EQ(worn(), kSet);
    EXPECT_TRUE(isShown("wearPresetBtn")) << "back on her page";
    answer("wearPresetBtn");
    row(2)->SelectThis();
    player::frames(30);
    EXPECT_EQ(message(), "") << "an empty set cannot be worn";
}

TEST_F(PresetTest, AfterARefusalSheWearsWhatSheWore) {
    answer("wearPresetBtn");
    // Names the bind step alone, so taking off the old gear still succeeds before the refusal
    // arrives.
    server.faults.add("refuse=-5@DoAction/equip/bind");
    row(0)->SelectThis();
    answer("ButtonYes");
    EXPECT_EQ(worn(), "- - - - ") << "she took off everything first";
    answer("ButtonOK");
    // Her gear returns only once the message is closed, hence the two different checks around this
    // tap.
    EXPECT_EQ(worn(), kBefore);
    // A count above 0 would mean that a loading screen is still held open.
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(PresetTest, AfterALostReplySheWearsSomethingAgain) {
    answer("wearPresetBtn");
    // Unlike the refusal above, this names DoAction without a step, so it can strike the first
    // request of the change.
    server.faults.add("half@DoAction");
    row(0)->SelectThis();
    answer("ButtonYes"), answer("ButtonOK");
    player::frames(60);
    EXPECT_EQ(worn(), kBefore);
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(PresetTest, SetsAreSavedNamedAndEmptied) {
    answer("savePresetBtn");
    row(2)->SelectThis();
    player::frames(60);
    const auto set = [] { return ClientData::instance->GetPreset(2); };
    // She wears two pieces, and empty places are not stored: the set counts 2, not 4.
    EXPECT_EQ(set()->reference.count(), 2);
    // Opened and declined first, to show that the name dialog can be opened again after a No.
    row(2)->EditName();
    answer("ButtonNo");
    row(2)->EditName();
    player::frames(30);
    player::click("Input");
    player::type("Tea time");
    answer("ButtonYes");
    EXPECT_EQ(set()->name, "Tea time");
    server.faults.add("refuse=-5@SetPreset");
    row(2)->ClearAll();
    player::frames(60);
    // The refusal is still on screen here, and the set must not have been emptied in advance.
    EXPECT_EQ(set()->reference.count(), 2) << "only the server empties it";
    answer("ButtonOK");
    row(2)->ClearAll();
    player::frames(60);
    EXPECT_EQ(set()->reference.count(), 0);
    // Clearing removes the pieces but keeps the name given above.
    EXPECT_EQ(row(2)->presetName->text(), "Tea time");
    EXPECT_EQ(worn(), kBefore) << "what she wears is not touched";
}

TEST_F(PresetTest, AFreePlaceTakesWhatNobodyWears) {
    const auto panel = [] { return LobbyMode::instance->GetUI("prefab", "CharaProfile"); };
    const auto list = panel()->get<CharaProfile>()->equipScrollView;
    // Index 2 is the third place, empty at the start, so a piece is added and none is exchanged.
    list->GetObject(2)->object().get<UITemplateCard>()->ClickThis();
    player::frames(30);
    const auto selector = LobbyMode::instance->GetUI("prefab", "UIAssetPanel")->get<UIAssetPanel>();
    // Guards the access to the first tile below, which needs at least one piece on offer.
    ASSERT_GT(selector->listedPieces().count(), 0);
    selector->scrollView->GetObjects()[0]->object().get<UITemplateCard>()->ClickThis();
    player::frames(60);
    EXPECT_EQ(worn(), "30001 30002 30003 - ");
    // The place is filled now, and tapping it again leads to the button that takes the piece off.
    list->GetObject(2)->object().get<UITemplateCard>()->ClickThis();
    player::frames(30);
    answer("removeOneButton");
    EXPECT_EQ(worn(), kBefore);
}

TEST_F(PresetTest, APatronsPageSaysWhoMayUseIt) {
    // Without attributes the player does not count as a patron, so the last page has to refuse
    // him.
    ClientData::instance->myProfile->attribute = kEmpty;
    answer("wearPresetBtn");
    const auto panel = LobbyMode::instance->GetUI("prefab", "UIPresetPanel")->get<UIPresetPanel>();
    const Text before = panel->uiTab->activeTab;
    // Takes the last tab in sorted order, whatever its name, as the patrons' page.
    player::click(*panel->uiTab->uiTable->GetSortObjects().items().back());
    EXPECT_TRUE(message().starts_with("Patrons of level")) << message();
    EXPECT_EQ(panel->uiTab->activeTab, before);
}
