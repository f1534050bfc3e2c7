/*
 * Checks the extra stats and names that affixes give to a piece of equipment. Stats are rolled
 * from the asset's ID instead of a random source, so the same piece comes out alike wherever it is
 * worked out. A piece may carry two affixes, whose stats are added and whose names are joined into
 * one label.
 */
#include "engine/scene/object.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/build_data.h"
#include "masterdata/config_data.h"
#include "net/asset.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"

struct BuildTest : GameTest {
    BuildTest() {
        // The share of a stat that the roll may take away: with 0.3, an hp of 1000 can fall
        // towards 700.
        ConfigDoubleData::GetInstance()->SetDataInfo(R"([
            {"key":"build_random_config_hp","content":0.3},{"key":"build_random_config_atk","content":0.3},
            {"key":"build_random_config_agi","content":0.3},{"key":"build_random_config_criRate","content":0.3},
            {"key":"build_random_config_criRateReduce","content":0.3}])");
        BuildData::GetInstance()->SetDataInfo(R"([
            {"id":7,"grade":10,"hp":1000,"atk":-350,"agi":77,"criRate":0.25,"criRateReduce":0.25},
            {"id":8,"grade":0,"hp":40,"criRate":0.1},
            {"id":9,"hp":500}])");
    }
};

// Every device must roll the same values for a piece. Worked out apart from this code.
TEST_F(BuildTest, RollsFromTheAssetId) {
    struct Case {
        const char* assetID;
        double hp, atk, agi, criRate, criRateReduce;
    };
    // The stats of one piece roll apart from each other: for x, hp keeps 97 percent while atk
    // keeps its full -350. The comparisons are exact, so even a change in the order of the
    // arithmetic can show, as in 0.20500000000000002.
    for (const Case& c : {Case{"U1_E00000007", 790, -277, 64, 0.25, 0.235}, Case{"裝備_42", 910, -308, 66, 0.25, 0.19},
                          Case{"x", 970, -350, 77, 0.22, 0.20500000000000002}}) {
        const auto stats = BuildData::GetInstance()->GetDataInfo(7)->GetStatus_base(c.assetID);
        EXPECT_EQ(stats.hp, c.hp) << c.assetID;
        EXPECT_EQ(stats.atk, c.atk) << c.assetID;
        EXPECT_EQ(stats.agi, c.agi) << c.assetID;
        EXPECT_EQ(stats.criRate, c.criRate) << c.assetID;
        EXPECT_EQ(stats.criRateReduce, c.criRateReduce) << c.assetID;
        EXPECT_EQ(stats.mp, 0) << c.assetID;
    }
}

TEST_F(BuildTest, AddsBothAffixesOfAPiece) {
    Asset equip;
    equip.assetID = "x";
    // The asset ID and first affix are those of a case above, so 970 and 0.22 come back here.
    equip.attribute = {{"buildID", 7}, {"buildID_suffix", 8}};
    EXPECT_EQ(BuildData::GetInstance()->GetStatus(equip).hp, 970 + 40);  // without grades there is no roll
    EXPECT_DOUBLE_EQ(BuildData::GetInstance()->GetStatus(equip).criRate, 0.22 + 0.1);
    equip.attribute = {{"buildID", 9}};  // grade -1: no stats at all
    EXPECT_EQ(BuildData::GetInstance()->GetStatus(equip).hp, 0);
}

TEST_F(BuildTest, NamesStandBeforeThatOfThePiece) {
    const CaptionWorld world{{"2_lobby_build_hasTag", "{0}"},
                             {"2_lobby_build_prefix_combine", "{0}{2}{1}"},
                             {"2_lobby_build_prefix_combine_tag", " and "}};
    auto& builds = *BuildData::GetInstance();
    builds.SetDataInfo(R"([{"id":1,"name":{"en":"Bright"}},{"id":2,"name":{"en":"Warm"}}])");
    const std::tuple<int, int, const char*> cases[] = {
        {1, 2, "Bright and Warm"}, {1, 0, "Bright"}, {-1, 2, "Warm"}, {0, 0, ""}, {1, 9, "Bright and {1}"}};
    UILabel& label = Object::make("prefix").add<UILabel>();
    for (const auto& [prefix, suffix, text] : cases) {
        // One label serves all cases, so it must be shown again after the case that hides it.
        EXPECT_EQ(builds.SetPrefixName_byID(nullptr, label, prefix, suffix, false), text[0] != 0) << text;
        EXPECT_EQ(label.text(), text);
        EXPECT_EQ(label.object().active(), text[0] != 0);
    }
}

TEST(Build, TellsWhetherThereIsOrWillBeAnAffix) {
    EXPECT_TRUE(BuildData::HasBuildID(0, 3, false));
    EXPECT_FALSE(BuildData::HasBuildID(0, 0, false));
    // With 0 the affix is still open, so the flag can announce one; -1 rules it out whatever the
    // flag says.
    EXPECT_TRUE(BuildData::HasBuildID(0, 0, true));
    EXPECT_FALSE(BuildData::HasBuildID(-1, -1, true));
}
