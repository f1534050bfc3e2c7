/*
 * Checks the tiles that show cards, items and rewards, alone, in a list and on the reward page.
 * Tests of a single tile build a small page under the lobby's PageRoot, call Setup and read the
 * labels back. The reward tests fill the client's rewardList first, because ShowRewardResult takes
 * its content from there, and then let some frames pass before they look at the rows.
 */
#include <gtest/gtest.h>

#include "cards/outfits/skin_panel.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/master_data_manager.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/tiles/ui_reward_res.h"
#include "ui/tiles/ui_template_card.h"

namespace {

// Tiles need tables, captions and pictures: those of the sample world, as a player has them in the lobby.
struct TemplateCardTest : RoadTest {
    TemplateCardTest() { launch(), reachStart(), reachLobby(); }
    UITemplateCard& tile(const char* xml) {
        Object& page = Template::parse(xml, "page")->make(LobbyMode::instance->PageRoot);
        return *page.getInChildren<UITemplateCard>();
    }
    static constexpr const char* kTile =
        "<box><tile component='UITemplateCard'/><label name='stuffName'/><label name='stuffInfo'/></box>";
};

}  // namespace

TEST_F(TemplateCardTest, AmountsAreShownAsTheTemplateWants) {
    // The pass is whatever qualification the sample player owns first; without one the id is -1
    // and its rows are passed over below.
    const int gold = 10000,
              pass = ClientData::instance->myQualifies.empty() ? -1 : ClientData::instance->myQualifies[0]->id;
    // Columns: id, amount, the two flags, the expected text and whether the label is active.
    // Amounts of a pass count minutes: 2880 / 1440 is 2 days, and below zero it reads as time
    // left. 60 minutes are less than a day and give "+0 day".
    const std::tuple<int, int, bool, bool, const char*, bool> cases[] = {
        {gold, 1, false, false, "", false},      {gold, 2, false, false, "x2", true},
        {gold, 1, true, false, "x1", true},      {gold, 0, true, false, "", false},
        {gold, 0, false, true, "x0", true},      {pass, -2880, false, false, "2 days left", true},
        {pass, 60, false, true, "+0 day", true},
    };
    for (const auto& [id, amount, one, all, text, isShown] : cases) {
        if (id == -1) continue;
        UITemplateCard& t = tile(kTile);
        // True makes the amount visible, whatever the names say: the first flag lets "x1" appear,
        // the second "x0" as well. With both false an amount of 1 stays hidden.
        t.invisibleAmountOne = one, t.invisibleAmountAll = all;
        t.Setup(0, New<Stuff>(id, amount), nullptr, "");
        EXPECT_EQ(t.stuffAmount->text(), text) << id << " " << amount;
        EXPECT_EQ(t.stuffAmount->object().active(), isShown) << id << " " << amount;
    }
}

TEST_F(TemplateCardTest, TilesStandInTheirOrderFromTheFirstTimeOn) {
    constexpr const char* kList = "<list><tile name='ObjectTemplate' component='UITemplateCard'/></list>";
    // The list is kept for both rounds, so the second one runs on a list that already has tiles.
    const auto list = Template::parse(kList, "page")->make(LobbyMode::instance->PageRoot).get<BaseScrollView>();
    for (const char* time : {"first", "again"}) {
        // The days go in as 1, 3, 2 and must come out as 3, 2, 1. Neither the given order nor its
        // reverse, 2, 3, 1, would pass.
        list->startTask(
            list->ShowList<UITemplateCard>(List<int>{1, 3, 2}, [](int i, int day, UITemplateCard& tile, bool&) {
                tile.Setup(i, New<Stuff>(10000, day), nullptr, "day_" + std::to_string(day));
            }));
        player::frames(2);
        std::string order;
        for (const auto& tile : list->GetSortObjects()) order += tile->name() + " ";
        EXPECT_EQ(order, "day_3 day_2 day_1 ") << time;
    }
}

// Goes through three kinds of Setup on one tile: a card, an item and a bare name. Each must clear
// what the one before has left, since lists use their tiles again.
TEST_F(TemplateCardTest, ATileUsedAgainForgetsTheCardBefore) {
    UITemplateCard& t = tile(kTile);
    const auto card = ClientData::instance->myCards[0];
    t.Setup(0, card, nullptr, ClientData::instance->myProfile, "");
    EXPECT_EQ(t.thisCard, card);
    t.Setup(1, New<Stuff>(10000, 5), nullptr, "");
    EXPECT_FALSE(t.thisCard);
    EXPECT_EQ(t.stuffAmount->text(), "x5");
    // A name that no table knows leaves info empty, and a long press must cope with that.
    t.Setup(2, Text("no such asset"), nullptr, "");
    EXPECT_EQ(t.stuffAmount->text(), "");
    EXPECT_FALSE(t.info);
    t.LongPressThis();  // nothing to show
}

TEST_F(TemplateCardTest, HoldingAnOutfitTriesItOn) {
    UITemplateCard& t = tile(kTile);
    t.Setup(0, New<Stuff>(10062, 1), nullptr, "");
    t.LongPressThis();
    const Ref<Object> page = LobbyMode::instance->GetUI("prefab", "SkinPanel");
    ASSERT_TRUE(page && page->active());
    EXPECT_EQ(page->get<SkinPanel>()->currentSkinName->text(), "Festival dress");
}

TEST_F(TemplateCardTest, RewardsComeInTheirOrderAndGoWithAClick) {
    // gifts refers to the client's own list, so what is added below is what the page will show.
    auto& gifts = ClientData::instance->rewardList = kEmpty;
    EXPECT_FALSE(LobbyMode::ShowRewardResult("", 0, nullptr, nullptr, true)) << "nothing to show";
    for (int i = 1; i <= 65; i++) gifts.add(New<Stuff>(10000, i + 1));
    int ok = 0;
    ASSERT_TRUE(LobbyMode::ShowRewardResult("2_lobby_preview_reward_list_title", 0, nullptr, [&ok] { ok++; }, true));
    player::frames(20);
    const auto rows = Scene::active().roots()[0]->getInChildren<UIRewardRes>()->scrollView->GetSortObjects();
    ASSERT_EQ(rows.count(), 65);
    // Names count from 0 and amounts from 2: the last of 65 rewards has i = 65, so it is row 64
    // with an amount of 66.
    EXPECT_EQ(rows[64]->name(), "0064");
    EXPECT_EQ(rows[64]->get<UITemplateCard>()->stuffAmount->text(), "×66");
    takePicture("rewards");
    player::click("ok");
    EXPECT_EQ(ok, 1);
    EXPECT_FALSE(isShown("prefab_UIRewardRes"));
}

TEST_F(TemplateCardTest, AFewRewardsStandInTheMiddle) {
    const auto middle = [](int count) {
        auto& gifts = ClientData::instance->rewardList = kEmpty;
        for (int i = 1; i <= count; i++) gifts.add(New<Stuff>(10000, i));
        LobbyMode::ShowRewardResult("2_lobby_preview_reward_list_title", 0, nullptr, nullptr, true);
        player::frames(20);
        takePicture("rewards_" + std::to_string(count));
        const auto rows = Scene::active().roots()[0]->getInChildren<UIRewardRes>()->scrollView->GetSortObjects();
        // The middle between the first and the last tile; for a single reward that is the tile's
        // own place.
        return (rows[0]->worldPosition().x + rows[rows.size() - 1]->worldPosition().x) / 2;
    };
    // The 1 at the end comes after 7, so a position kept from the wider row would show.
    for (const int count : {1, 3, 7, 1}) EXPECT_NEAR(middle(count), 0, 0.01) << count;
}
