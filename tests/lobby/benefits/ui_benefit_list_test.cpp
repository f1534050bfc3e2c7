/*
 * Checks which benefits a list shows under its filters, and which place a benefit leads to. Both
 * tests work on a sample world with benefits read from JSON, and the clock is set first because
 * the dates are judged against it. The lists are compared as strings of ids, so order counts as
 * much as content.
 */
#include "lobby/benefits/ui_benefit_list.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "lobby/benefits/benefit_place.h"
#include "masterdata/battle_area_data.h"
#include "net/benefit.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "tests/support/world.h"

namespace {
// Number 1 is still to come, 5 and 6 are over, and the rest have no dates. Of the two that are
// over, only 6 has displayRule 1 and stays visible; 7, with displayRule 2, is never listed.
const char* const kBenefits = R"([
    {"id":1,"condition":"cost","paramType":"battle","param1":-1,"param2":-1,"dateBegin":"2099/1/1 0:00",
     "dateEnd":"2099/2/1 0:00"},
    {"id":2,"condition":"cost","paramType":"battle","paramArray1":[20,30],"param2":-1},
    {"id":3,"condition":"gain","paramType":"battle","param1":40,"param2":-1},
    {"id":4,"condition":"gain","paramType":"shop","param1":2,"param2":-1},
    {"id":5,"condition":"old","dateEnd":"2021/1/1 0:00"},
    {"id":6,"condition":"old","displayRule":1,"dateEnd":"2021/1/1 0:00"},
    {"id":7,"condition":"never","displayRule":2}])";
}

TEST(UIBenefitListTest, ShowsWhatTheFilterAsksFor) {
    const SampleWorld world;
    ServerClock::SetServerTime(DateTime::now().unixMilliseconds());
    ClientData::instance->benefit = json::read<List<Shared<Benefit>>>(kBenefits);
    Object& page = Object::make("page");
    page.active(false);
    UIBenefitList& list = page.add<UIBenefitList>();
    const auto shown = [&] {
        std::string ids;
        // The ids have one digit each, so they can be joined without a separator.
        for (const auto& benefit : list.GetDisplayList()) ids += toText(benefit->id);
        return ids;
    };
    // One per condition: 2 for cost, 3 for gain, 6 for old. Number 4 is a second gain, and 1 has
    // not begun.
    EXPECT_EQ(shown(), "236") << "the first of each kind that holds now";
    list.uicond_showAll = true;
    EXPECT_EQ(shown(), "23461") << "what is still to come stands last";
    list.paramType = "battle", list.param1 = list.param2 = -1;
    // The shop benefit 4 and the untyped 6 drop out; -1 asks for any place.
    EXPECT_EQ(shown(), "231");
    list.paramArray1 = {10, 20};
    // 2 stays because [20,30] shares 20 with the filter, and 1 because its own -1 fits everything.
    // 3 wants 40 and goes.
    EXPECT_EQ(shown(), "21");
    list.paramArray1 = nullptr, list.param1 = 40;
    // Now 40 is asked for: 3 matches it exactly, 1 fits everything, and [20,30] lacks it.
    EXPECT_EQ(shown(), "31");
}

TEST(UIBenefitListTest, LeadsToWhereItHelps) {
    const SampleWorld world;
    ServerClock::SetServerTime(DateTime::now().unixMilliseconds());
    // Gives category 970 an area, so the case that names only a category can resolve to area 8.
    BattleAreaData::GetInstance()->SetDataInfo(R"([{"id":8,"category":970,"order":1}])");
    // Expected are the type and two parameters. A shop turns an open second parameter into 1,
    // while a battle keeps -1. A battle with neither a category nor a real area leads nowhere.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"paramType":"shop"})", "SHOP 1 1"},
        {R"({"paramType":"shop","param1":2,"param2":-1})", "SHOP 2 1"},
        {R"({"paramType":"gacha","paramArray1":[]})", "GACHA 1 1"},
        {R"({"paramType":"expedition"})", "NONE -1 -1"},
        {R"({"paramType":"battle","category":970})", "QUEST 8 -1"},
        {R"({"paramType":"battle","paramArray1":[2]})", "QUEST 2 -1"},
        {R"({"paramType":"battle","paramArray1":[-1]})", "NONE -1 -1"},
        {R"({"paramType":"battle","param1":77,"param2":5})", "QUEST 77 5"},
    };
    for (const auto& [json, expected] : cases) {
        const CommandData place = placeOf(*json::read<Shared<Benefit>>(json));
        EXPECT_EQ(format("{0} {1} {2}", place.type, place.param1, place.param2), expected) << json;
    }
}
