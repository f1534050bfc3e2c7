/*
 * Fills the build and buff singletons with two builds and three buffs, then checks the captions
 * that UIBuildInfo::Setup writes for two builds, for one build given twice, for none, and for too
 * few and just enough pieces. The row and its labels are put together by hand, so no lobby has to
 * run.
 */
#include "items/equipment/ui_build_info.h"

#include "tests/support/captions.h"
#include "tests/support/game_test.h"

namespace {
struct BuildInfoTest : GameTest {
    BuildInfoTest() {
        BuffData::GetInstance()->SetDataInfo(R"([{"id":5,"name":{"en":"five"}},{"id":6,"name":{"en":"six"}},
                                                 {"id":7,"name":{"en":"seven"}}])");
        BuildData::GetInstance()->SetDataInfo(
            R"([{"id":12,"name":{"en":"Warm"},"conditionNumber":2,"buffID":[5,6,5]},
                {"id":30,"name":{"en":"Calm"},"conditionNumber":3,"buffID":[6,7,99]}])");
        row.buildName = label("name"), row.buffList = label("buffs"), row.matchNumber = label("match");
        row.reachHint = Object::make("reach", row.object());
    }
    UILabel& label(const char* name) { return Object::make(name, row.object()).add<UILabel>(); }
    static BuildData::Row build(int id) { return BuildData::GetInstance()->GetDataInfo(id); }

    CaptionWorld world{{{"2_lobby_character_build_active", "{0} works {1}/{2} "},
                        {"2_lobby_character_build_inactive", "{0} sleeps {1}/{2} "},
                        {"ability_link_symbol", ","},
                        {"x_none", "None"}}};
    // Declared after world, so the captions are there when the row is made; the constructor body
    // hangs the labels under it last.
    UIBuildInfo& row = Object::make("row").add<UIBuildInfo>();
};
}  // namespace

TEST_F(BuildInfoTest, APieceShowsBothBuildsAndEachNewBuffOfTheSecond) {
    row.Setup(build(12), build(30), UIBuildInfo::kAlwaysWorks, "piece");
    EXPECT_EQ(row.buildName->text(), "WarmCalm");
    // Build 12 keeps its own repeat (5,6,5). Of 6,7,99 in build 30 the 6 is already listed and 99
    // has no buff data, so only seven is added.
    EXPECT_EQ(row.buffList->text(), "five,six,five,seven");
    EXPECT_EQ(row.matchNumber->text(), "5");
    EXPECT_TRUE(row.hasContent());
    row.Setup(build(12), build(12), UIBuildInfo::kAlwaysWorks, "piece");
    EXPECT_EQ(row.buildName->text(), "Warm");
    EXPECT_EQ(row.matchNumber->text(), "2") << "the same one twice counts once";
    row.Setup(nullptr, nullptr, UIBuildInfo::kAlwaysWorks, "piece");
    EXPECT_EQ(row.buildName->text(), "None");
    EXPECT_FALSE(row.hasContent());
}

TEST_F(BuildInfoTest, ABuildWorksWithEnoughPiecesThatCarryIt) {
    row.isSimpleUI = true;
    // Build 12 needs two pieces: one is too few, and exactly two is already enough.
    for (const auto& [worn, text, isReached] :
         {std::tuple{1, "Warm sleeps 1/2 ", false}, {2, "Warm works 2/2 ", true}}) {
        row.Setup(build(12), nullptr, worn, "");
        EXPECT_EQ(row.buildName->text(), text);
        EXPECT_EQ(row.reachHint->active(), isReached);
    }
}
