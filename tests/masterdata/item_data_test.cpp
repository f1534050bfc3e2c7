/*
 * Checks the item table and its rows: search by usage, sort keys, filters, the cards a bond item
 * accepts, and gems. Searches and sort keys go through the loaded table, whereas tests of a single
 * row parse it directly from JSON. Which ids count as gems comes from the int config.
 */
#include "masterdata/item_data.h"

#include <gtest/gtest.h>

#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/item.h"
#include "tests/support/captions.h"

namespace {
using Usage = ItemData::UsageType;
// Parses one row without putting it into the table, so nothing that looks items up by id will find
// it.
Shared<ItemData::Information> item(const char* json) { return json::read<Shared<ItemData::Information>>(json); }
}  // namespace

TEST(ItemData, IsFoundByUsage) {
    resetAll();
    auto& items = *ItemData::GetInstance();
    items.SetDataInfo(
        R"([{"id":1,"usage":0,"rare":9,"order":1},{"id":2,"usage":1,"rare":2,"order":1},{"id":3,"usage":1,"rare":4,"order":2},
                          {"id":4,"usage":1,"rare":7,"order":-1},{"id":5,"usage":101,"rare":8,"order":1}])");
    // Items 2, 3 and 4 share this usage, but 4 has a negative order and is left out of the count
    // and the range.
    EXPECT_EQ(items.GetIDByUsage(Usage::Consumables), 2);
    EXPECT_EQ(items.GetTotalCountByUsage(Usage::Consumables), 2);
    int min, max;
    items.GetRareRange(min, max);
    // The range takes in only items 2 and 3. Item 1 with usage 0 and item 5 with usage 101 do not
    // widen it.
    EXPECT_EQ(std::pair(min, max), std::pair(2, 4));
    LogCapture log;
    EXPECT_EQ(items.GetIDByUsage(Usage::AP), -1);
    EXPECT_TRUE(log.contains("Missing Item Information: AP"));
    items.SetDataInfo("");
    // The range is worked out anew after a load, and an empty table gives -1 for both ends.
    items.GetRareRange(min, max);
    EXPECT_EQ(std::pair(min, max), std::pair(-1, -1));
}

TEST(ItemData, SortKeysKnowItemsOfEarlierLoads) {
    const CaptionWorld world{{"2_lobby_sort_format_8_8", "{0:00000000}_{1:00000000}"}};
    auto& items = *ItemData::GetInstance();
    items.SetDataInfo(R"([{"id":5,"rare":3}])");
    // This load drops item 5 from the table, yet its sort key can still be made below.
    items.SetDataInfo(R"([{"id":6,"rare":2,"usage":7}])");
    LogCapture log;
    items.SnapShotTableByUID("AMOUNT", {New<Item>(5, 12), New<Item>(9, 1), New<Item>(6, 3)});
    // The amount comes first and the id settles ties. Both are padded to eight digits so that
    // sorting the texts sorts the numbers.
    EXPECT_EQ(items.snapShotTable.get(5), "00000012_00000005");
    EXPECT_EQ(items.snapShotTable.get(6), "00000003_00000006");
    // Item 9 was in neither load, so it gets a log line and no key.
    EXPECT_EQ(items.snapShotTable.size(), 2u);
    EXPECT_TRUE(log.contains("Cannot find carddata by 9"));
    EXPECT_EQ(items.GetDataInfo(5), nullptr);
    double shown;
    EXPECT_EQ(items.GetDataInfo(6)->GetSortUID("USAGE", 0, nullptr, shown), "00000007_00000006");
    EXPECT_EQ(shown, 7);
    // Without an owned item there is no time to sort by, so the first part is 0.
    EXPECT_EQ(items.GetDataInfo(6)->GetSortUID("TIME", 0, nullptr, shown), "00000000_00000006");
}

TEST(ItemData, ExtraUsagesEndWithTheMainOne) {
    // The main usage is appended only if the extras lack it. When they already hold it, their
    // order stays as it is.
    EXPECT_EQ(json::write(item(R"({"usage":1,"usage_extra":[7]})")->type_extra()), "[7,1]");
    EXPECT_EQ(json::write(item(R"({"usage":1,"usage_extra":[1,7]})")->type_extra()), "[1,7]");
}

TEST(ItemData, Filters) {
    const auto soul = item(R"({"rare":3,"usage":100})"), potion = item(R"({"rare":3,"usage":1})");
    const struct {
        List<Text> filters;
        // The flag all asks for every filter to match. RARE_3 with RARE_4 can then match nothing,
        // as an item has one rarity. CARDTYPE_0 fits the item with usage 100 but not the one with
        // usage 1. Filters whose number is absent or unreadable are ignored.
        bool all, showsSoul, showsPotion;
    } cases[] = {{{}, false, true, true},
                 {{"RARE_3", "CARDTYPE_0"}, true, true, false},
                 {{"RARE_3", "CARDTYPE_0"}, false, true, true},
                 {{"RARE_3", "RARE_4"}, true, false, false},
                 {{"RARE_4", "LEVEL_1"}, false, false, false},
                 {{"RARE_x", "RARE"}, true, true, true}};
    LogCapture log;
    for (const auto& c : cases) {
        EXPECT_EQ(soul->CanDisplay(c.filters, nullptr, c.all), c.showsSoul) << json::write(c.filters);
        EXPECT_EQ(potion->CanDisplay(c.filters, nullptr, c.all), c.showsPotion) << json::write(c.filters);
    }
    EXPECT_TRUE(log.contains("Cannot parse filter key into int (idx:0, content:RARE_x)"));
}

TEST(ItemData, BondItemsChooseTheirCards) {
    const auto card = json::read<Shared<CardData::Information>>(R"({"id":1001,"rare":3,"elem":21})");
    // Rarity and element must both match, so [3,22] fails on the element. Card ids are
    // alternatives, and one hit is enough. An empty list accepts no card.
    const std::pair<const char*, bool> rules[] = {{"[]", false},         {"[3,21]", true},  {"[3,22]", false},
                                                  {"[1001,1002]", true}, {"[1002]", false}, {"[35]", false},
                                                  {"[-1]", false},       {"[0]", false}};
    for (const auto& [rule, matches] : rules)
        EXPECT_EQ(item((std::string(R"({"paramA1":)") + rule + "}").c_str())->Kizuna_IsMatchRule(card), matches)
            << rule;
    EXPECT_FALSE(item(R"({"paramA1":[3]})")->Kizuna_IsMatchRule(Shared<CardData::Information>()));
}

TEST(ItemData, Gems) {
    resetAll();
    ConfigIntData::GetInstance()->SetDataInfo(
        R"([{"key":"itemIDForFreeGem","content":1},{"key":"itemIDForAndroidGem","content":3}])");
    // The id form compares with the configured ids: 1 is a gem but not a paid one, 3 is both, and
    // 2 is neither.
    EXPECT_TRUE(ItemData::IsGem(1) && ItemData::IsGem(3) && ItemData::IsPaidGem(3));
    EXPECT_FALSE(ItemData::IsPaidGem(1) || ItemData::IsGem(2));
    EXPECT_TRUE(ItemData::IsGem(ItemData::Currency::FREE_GEM));
    EXPECT_FALSE(ItemData::IsGem(ItemData::Currency::GOLD));
}
