#include <gtest/gtest.h>

#include "items/item_panel_sub_ui.h"
#include "items/speed_access.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "tests/support/road.h"

namespace {
struct ItemPanelTest : RoadTest {
    ItemPanelTest() { launch(), reachStart(), reachLobby(); }
    static Ref<ItemPanel_subUI> openBag() {
        return LobbyMode::OpenUIByConfig<ItemPanel_subUI>("2_lobby_item", true, false);
    }
};
}  // namespace

TEST_F(ItemPanelTest, TheGuideKnowsShopsAndOpenQuests) {
    // Something that a quest gives.
    int item = 0, quests = 0;
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area))
            if (item == 0 && quest->loots != nullptr && !quest->loots.empty()) item = quest->loots[0]->id;
    ASSERT_NE(item, 0);
    const auto ways = SpeedAccess::waysTo(item, nullptr);
    for (const CommandData& way : ways) quests += way.type == CommandType::QUEST;
    EXPECT_GT(quests, 0);
    EXPECT_EQ(SpeedAccess::waysTo(-5, nullptr).count(), 0);
    CommandData sweep(CommandType::MOBUP, 7, -1), shop(CommandType::SHOP, 99, 1), quest(CommandType::QUEST, 1, 2);
    EXPECT_LT(SpeedAccessCard::keyOf(shop), SpeedAccessCard::keyOf(quest));
    EXPECT_LT(SpeedAccessCard::keyOf(quest), SpeedAccessCard::keyOf(sweep));
}

TEST_F(ItemPanelTest, WhatIsChosenStaysSoWhileItIsOwned) {
    auto& items = ClientData::instance->myItems;
    items = kEmpty;
    for (const auto& info : ItemData::GetInstance()->GetTable())
        if (info->isVisible && items.count() < 3) items.add(New<Item>(info->id, 5));
    ASSERT_EQ(items.count(), 3);
    const Ref<ItemPanel_subUI> bag = openBag();
    ASSERT_TRUE(bag);
    player::frames(20);
    const auto chosen = [&] { return bag->selectItem_ui->id; };
    const int first = chosen();
    const auto tiles = bag->scrollView->GetObjects();
    ASSERT_GE(tiles.count(), 3);
    for (const auto& tile : tiles)
        if (tile && tile->object().get<UITemplateCard>()->id != first) {
            tile->object().get<UITemplateCard>()->ClickThis();
            break;
        }
    const int second = chosen();
    EXPECT_NE(second, first);
    bag->Close();
    openBag();
    player::frames(20);
    EXPECT_EQ(chosen(), second);
    std::erase_if(items.items(), [&](const auto& item) { return item->id == second; });
    bag->Close(), openBag();
    player::frames(20);
    EXPECT_NE(chosen(), second);
    items = kEmpty;
    bag->Close(), openBag();
    player::frames(20);
    EXPECT_FALSE(bag->selectItem_ui->object().active());
    EXPECT_TRUE(bag->nonSelectedHint->active());
}
