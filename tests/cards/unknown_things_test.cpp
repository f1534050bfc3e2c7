/*
 * Removes entries from the device's tables while the server goes on naming them, and checks that
 * the lists of helpers, gear and stories still work. Each test takes its picture of the normal
 * state first, then forgets one companion or item, and opens or uses the same page again. That
 * order matters, for the expected result comes from the tables while they are whole.
 */
#include "cards/teams/ui_friend_selector.h"
#include "cards/ui_story_card.h"
#include "core/local_database.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/card_information.h"
#include "masterdata/item_data.h"
#include "masterdata/refine_data.h"
#include "net/stuff.h"
#include "tests/cards/chara_profile_world.h"
#include "tests/support/written.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/ui_template_card.h"

// The server may know things that the device's tables do not have yet, or no longer.
struct UnknownThingsTest : CharaProfileTest {
    static void forgetCompanion(int id) { CardData::GetInstance()->GetTable().remove(id); }
    static void forgetItem(int id) {
        // Reads the whole table, drops the row and loads the rest again, so that the other items
        // stay known.
        const auto rows = json::read<JsonValue::Array>(LocalDatabase::GetTable("Item.json"));
        rows.removeIf([id](const JsonValue& row) { return row["id"].integer() == id; });
        ItemData::GetInstance()->SetDataInfo(json::write(rows));
    }
    static List<int> helpers() {
        player::click("supportBtn");
        player::waitFor([] { return isShown("applyBtn"); });
        player::frames(60);
        List<int> shown = kEmpty;
        LobbyMode::instance->object().eachInChildren<UIHelper>([&](const UIHelper& row) {
            if (row.object().isActiveInScene()) shown.add(row.thisCard->id);
        });
        // Closes the list again, so that the function can be called a second time from the same
        // page.
        player::key(Key::Escape), player::frames(60);
        return shown;
    }
};

TEST_F(UnknownThingsTest, AHelperWhomNobodyHereKnowsHidesNoOther) {
    for (const char* const tap : {"areas", "enterArea", "enterQuest", "changeTeam"}) player::click(tap);
    player::frames(60);
    List<int> expected = helpers();
    const int unknown = expected[0];
    // Several players may lend the same companion, so each row with this id goes, not just the
    // first.
    expected.removeIf([unknown](int id) { return id == unknown; });
    ASSERT_FALSE(expected.empty());
    forgetCompanion(unknown);
    // The order is compared, too: the others must stand as they did before.
    EXPECT_EQ(helpers().items(), expected.items());
}

TEST_F(UnknownThingsTest, GearOnSomebodyUnknownCanBeWornByOthers) {
    const Text knife = owned(kNori)->reference.get("weaponslot@0");
    ASSERT_FALSE(knife.empty());
    open(kPip);
    // Nori still wears the knife, but the device can no longer look her up.
    forgetCompanion(kNori);
    player::click("equipToggle"), player::frames(20);
    player::click("EquipedEquipment_0"), player::frames(60);
    Ref<UITemplateCard> offered;
    LobbyMode::instance->object().eachInChildren<UITemplateCard>([&](UITemplateCard& tile) {
        if (tile.object().isActiveInScene() && tile.thisAsset && tile.thisAsset->assetID == knife) offered = &tile;
    });
    ASSERT_TRUE(offered);
    player::click(offered->object()), player::frames(60);
    EXPECT_EQ(owned(kPip)->reference.get("weaponslot@0"), knife) << message();
}

TEST_F(UnknownThingsTest, AStoryWithAnUnknownPriceStandsAmongTheOthers) {
    const auto stories = [this] {
        open(kPip);
        player::click("kizunaBtn"), player::frames(30);
        return page()->storyScrollView->counter();
    };
    // Counted while the price is still known, and compared with the count after it is forgotten.
    const int all = stories();
    const auto paid = CharEventData::GetInstance()->GetDataInfos(kPip).find(
        [](const auto& story) { return story->refineType_unlock > 0; });
    // Forgets the first item that unlocking this story asks for, which leaves a price that cannot
    // be shown.
    forgetItem(RefineData::GetInstance()->GetRefineRequire({}, paid->refineType_unlock, 0)[0]->id);
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(stories(), all);
    EXPECT_TRUE(isWritten("It is not told yet."));
}
