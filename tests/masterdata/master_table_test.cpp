/*
 * Checks the lookup and load rules of the master tables on buffs, then the experience curves built
 * on such rows. A load parses all its rows before it replaces the old ones. Lookups return shared
 * rows, or null with a log line that names what was missing.
 */
#include "masterdata/master_table.h"

#include <gtest/gtest.h>

#include "masterdata/buff_data.h"
#include "masterdata/curve_data.h"
#include "masterdata/exp_curve_data.h"

namespace {
template <class Rows>
std::vector<int> idsOf(const Rows& rows) {
    std::vector<int> ids;
    for (const auto& row : rows) ids.push_back(row->id);
    return ids;
}
using Ids = std::vector<int>;
}  // namespace

TEST(MasterTable, FindsTheFirstMatchAndKeepsTheOrderOfTheFile) {
    resetAll();
    auto& buffs = *BuffData::GetInstance();
    // The null entry is dropped at loading. Both rows with id 9 stay in the table, but a lookup by
    // id finds the first.
    buffs.SetDataInfo(R"([{"id":9,"turn":1},{"id":5},null,{"id":3,"learnPoint":1},{"id":9,"turn":2}])");
    EXPECT_EQ(buffs.GetDataInfo(9)->turn, 1);
    EXPECT_EQ(idsOf(buffs.GetTable()), (Ids{9, 5, 3, 9}));
    // The result follows the table's order and not that of the request. The repeated 3 counts once
    // and the unknown 4 is skipped.
    EXPECT_EQ(idsOf(buffs.GetDataInfos({3, 5, 3, 4})), (Ids{5, 3}));
    EXPECT_EQ(idsOf(buffs.GetKnightSkills()), Ids{3});

    LogCapture log;
    EXPECT_EQ(buffs.GetDataInfo(4), nullptr);
    EXPECT_TRUE(log.contains("Missing Buff Information: 4"));
}

TEST(MasterTable, ALoadReplacesAllRowsAndABrokenOneNone) {
    resetAll();
    auto& buffs = *BuffData::GetInstance();
    buffs.SetDataInfo(R"([{"id":1},{"id":2}])");
    const auto kept = buffs.GetDataInfo(1);
    EXPECT_THROW(buffs.SetDataInfo(R"([{"id":3},{"id":"x"}])"), FormatError);
    // The bad second row discards the whole load, so even the row object is still the same one.
    EXPECT_EQ(buffs.GetDataInfo(1), kept);
    buffs.SetDataInfo(R"([{"id":2}])");
    EXPECT_EQ(buffs.GetDataInfo(1), nullptr);
    // A row that someone still holds outlives the table's change.
    EXPECT_EQ(kept->id, 1);
    buffs.SetDataInfo("");
    EXPECT_EQ(buffs.GetDataInfo(2), nullptr);
    EXPECT_FALSE(buffs.GetTable() == nullptr);
}

TEST(Curves, TurnExperienceIntoLevelsAndBack) {
    resetAll();
    auto& curves = *ExpCurveData::GetInstance();
    curves.SetDataInfo(
        R"([{"curve":1,"level":3,"totalExperience":450},{"curve":2,"level":1,"totalExperience":7},
            {"curve":1,"level":1,"totalExperience":100},{"curve":1,"level":2,"totalExperience":250}])");
    // A level's totalExperience is where that level ends: 99 is still level 1 and 100 is level 2.
    // Beyond the last row the level stays one above it, at 4. The rows are loaded out of order on
    // purpose of the check.
    const std::pair<int, int> levels[] = {{-5, 1}, {0, 1}, {99, 1}, {100, 2}, {449, 3}, {450, 4}, {9999, 4}};
    for (const auto& [exp, level] : levels) EXPECT_EQ(curves.GetLevelByExp(exp, 1), level) << exp;
    const std::pair<int, int> totals[] = {{0, 0}, {1, 100}, {2, 250}, {3, 450}, {7, 450}};
    for (const auto& [level, total] : totals) EXPECT_EQ(curves.GetTotalExpByLevel(level, 1), total) << level;

    // At 120 the player is in level 2, which runs from 100 to 250: 20 are gained out of 150.
    EXPECT_EQ(curves.GetExpOfNowLevel(1, 120), 20);
    EXPECT_EQ(curves.GetExpOfNextLevel(1, 120), 150);
    EXPECT_EQ(curves.GetNowLevelRatioByExp(1, 120), 20.0 / 150 + 2 - 1);

    LogCapture log;
    // An unknown curve gives level 1 and a total of 0, with one warning for each call.
    EXPECT_EQ(curves.GetLevelByExp(50, 3), 1);
    EXPECT_EQ(curves.GetTotalExpByLevel(2, 3), 0);
    EXPECT_EQ(log.count(LogLevel::Warning), 2);
    EXPECT_TRUE(log.contains("Missing ExpCurve Information: 3"));
}

TEST(Curves, AMissingStepIsNamed) {
    resetAll();
    LogCapture log;
    EXPECT_EQ(CurveData::GetInstance()->GetDataInfo(4, 7), nullptr);
    EXPECT_TRUE(log.contains("Missing CurveData Information. type:4, ordinal:7"));
}
