/*
 * Checks how benefits change a value and describe themselves, and how a limit on uses is counted
 * against the play logs. Each test runs a table of JSON inputs, after first filling the shared
 * captions, area data or logs that the code under test looks up.
 */
#include "net/benefit.h"

#include <gtest/gtest.h>

#include "masterdata/battle_area_data.h"
#include "net/client_data.h"
#include "net/play_log_limit.h"
#include "tests/support/captions.h"

TEST(Benefit, RatesAreSummedBeforeTheyMultiply) {
    // The rate applies first, then the value is added, and fractions round up: 10 * 0.5 + 2 = 7,
    // and 3.3 becomes 4. In the last row 1.5 + 1.5 = 3 and the rate of 1 adds nothing, so 10 * 3 -
    // 4 = 26; multiplying the rates would give 22.5 - 4 instead.
    const std::tuple<const char*, int, bool> cases[] = {
        {R"([])", 10, false},
        {R"([{"rate":1}])", 10, false},
        {R"([{"rate":0.5}])", 5, true},
        {R"([{"rate":0.5,"value":2}])", 7, true},
        {R"([{"rate":0.33}])", 4, true},
        {R"([{"rate":1.5},{"rate":1.5},{"rate":1,"value":-4}])", 26, true},
    };
    for (const auto& [json, expected, changes] : cases) {
        double rate;
        int value;
        bool hasChanged;
        EXPECT_EQ(Benefit::CalculateValue(10, json::read<List<Shared<Benefit>>>(json), rate, value, hasChanged),
                  expected)
            << json;
        EXPECT_EQ(hasChanged, changes) << json;
    }
}

TEST(Benefit, DescribesItself) {
    // The sign at the end of a key tells the direction: "<" and ">" for a rate below or above 1,
    // "-" and "+" for a value. A combine caption of its own, as for the shop, goes before the
    // default one.
    const CaptionWorld world{{"2_lobby_benefit_combine_default", "{0}: {1}"},
                             {"2_lobby_benefit_combine_free_times_shop", "shop {1}"},
                             {"2_lobby_benefit_info_battle_p1-1", "everywhere"},
                             {"2_lobby_benefit_info_battle_pA1", "{0} and more"},
                             {"2_lobby_benefit_info_battle_cf", "{0}, {1}"},
                             {"ui_area_category_101", "story"},
                             {"2_lobby_benefit_info_point_cost_rate_<", "{0} tenths"},
                             {"2_lobby_benefit_info_point_cost_value_-", "{0} less"},
                             {"2_lobby_benefit_info_item_gain_>", "x{0} {1}"},
                             {"2_lobby_benefit_info_probability_+", "+{0}%"},
                             {"2_lobby_benefit_info_free_times_+", "+{0}"}};
    BattleAreaData::GetInstance()->SetDataInfo(R"([{"id":4,"name":{"en":"Coast"}}])");
    // A ready "info" text is used as it is. A probability counts hundredths of a percent, so 250
    // reads 2.5, and where no caption names the place, the part before the colon stays empty.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"info":{"en":"ready"}})", "ready"},
        {R"({"condition":"point_cost","paramType":"battle","rate":0.8})", "everywhere: 8 tenths"},
        {R"({"condition":"point_cost","paramType":"battle","rate":1,"value":-3,"paramArray1":[4]})",
         "Coast and more: 3 less"},
        {R"({"condition":"item_gain","paramType":"battle","rate":2,"category":101})", "story, everywhere: x2 全"},
        {R"({"condition":"probability","paramType":"gacha","value":250})", ": +2.5%"},
        {R"({"condition":"free_times","paramType":"shop","value":1})", "shop +1"},
    };
    for (const auto& [json, text] : cases) EXPECT_EQ(json::read<Benefit>(json).GetInfo(), text) << json;
}

TEST(PlayLogLimit, CountsUsesOfAPeriod) {
    resetAll();
    ClientData::instance->playLogs =
        json::read<List<Shared<PlayLog>>>(R"([{"key":"a","counter":3},{"key":"b","counter":5}])");
    const struct {
        const char* json;
        int logCount, rest;
        // A logCount of -1 takes the count from the logs, and another number replaces it. Key "b"
        // was used 5 times of 3, which leaves 0 and not -2; "c" has no log and keeps all 3. A rest
        // of -1 means no limit, as with a limit of 0 or without a key.
        bool canUse;
    } cases[] = {{R"({"playLogKey":"a","playLogLimit":3})", -1, 0, false},
                 {R"({"playLogKey":"b","playLogLimit":3})", -1, 0, false},
                 {R"({"playLogKey":"a","playLogLimit":3})", 1, 2, true},
                 {R"({"playLogKey":"c","playLogLimit":3})", -1, 3, true},
                 {R"({"playLogKey":"a","playLogLimit":0})", -1, -1, true},
                 {R"({"playLogLimit":3})", -1, -1, true}};
    for (const auto& c : cases) {
        const auto limit = json::read<PlayLogLimit>(c.json);
        EXPECT_EQ(limit.RestDailyTimes(c.logCount), c.rest) << c.json;
        EXPECT_EQ(limit.CanUse(c.logCount), c.canUse) << c.json;
    }
    const auto unlimited = json::read<PlayLogLimit>(R"({"playLogKey":"a"})");
    EXPECT_TRUE(unlimited.HasDailyLimit(false));
    // With true, a key alone is not enough when no limit is given.
    EXPECT_FALSE(unlimited.HasDailyLimit(true));
}
