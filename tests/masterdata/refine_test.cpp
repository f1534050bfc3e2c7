/*
 * Checks how the costs of an upgrade are found by type and step, and how small ids in them are
 * swapped for things that belong to the card or to builds. The fixture loads the steps and one
 * build and prepares a card with extras 1 and 3. The last tests go through a card's limit break
 * and the choice between several costs.
 */
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "tests/support/game_test.h"

namespace {
// Reduces costs to id and amount, in their order, so that a failed check prints them.
std::vector<std::pair<int, int>> pairs(const List<Shared<Stuff>>& costs) {
    std::vector<std::pair<int, int>> all;
    for (const auto& cost : costs) all.push_back({cost->id, cost->amount});
    return all;
}
using Pairs = std::vector<std::pair<int, int>>;
}  // namespace

struct RefineTest : GameTest {
    RefineTest() {
        RefineData::GetInstance()->SetDataInfo(R"([
            {"type":1,"enhanceValue":0,"id_require1":1,"amount_require1":3,"id_require2":2,"amount_require2":1,
             "id_require3":5001,"amount_require3":10,"id_require4":7,"amount_require4":2},
            {"type":2,"enhanceValue":4,"id_require1":1,"amount_require1":1,"id_require2":3,"amount_require2":2,
             "id_require3":4,"amount_require3":3,"id_require6":1,"amount_require6":4},
            {"type":3,"enhanceValue":0,"id_require1":6001,"amount_require1":5},
            {"type":4,"enhanceValue":0,"id_require1":3,"amount_require1":5}])");
        BuildData::GetInstance()->SetDataInfo(R"([{"id":70,"id_extraRequire2":702,"id_extraRequire3":703}])");
        card.id = 9;
        card.id_extraRequire1 = 700;
        card.id_extraRequire3 = 900;
    }
    CardData::Information card;
};

TEST_F(RefineTest, PlaceholdersStandForThingsOfTheTarget) {
    const auto* refine = RefineData::GetInstance();
    // Id 1 stands for the card's next extra and id 2 for the card itself, 9. The 5001 is taken as
    // it is, and the 7 is left out.
    EXPECT_EQ(pairs(refine->GetRefineRequire(card, 1, 0)), (Pairs{{700, 3}, {9, 1}, {5001, 10}}));
    // The extras are numbered through, whoever they belong to; a missing build has none.
    EXPECT_EQ(pairs(refine->GetRefineRequire(card, 2, 4, {70, 71})), (Pairs{{700, 1}, {702, 2}, {900, 4}}));
    // Without builds the last cost becomes the second extra, which the card does not have, so only
    // 700 is left.
    EXPECT_EQ(pairs(refine->GetRefineRequire(card, 2, 4)), (Pairs{{700, 1}}));
    EXPECT_EQ(pairs(refine->GetRefineRequire({}, 3, 0)), (Pairs{{6001, 5}}));
    EXPECT_TRUE(refine->GetRefineRequire(card, 1, 5).empty());
    EXPECT_EQ(refine->GetEnhanceMax(2), 4);
}

TEST_F(RefineTest, OnlyACardAtItsLimitHasNoCosts) {
    card.limit = 2;
    card.refineType_limitBreak = 99;
    // None means that the card can go no further, while an empty list means a step without costs.
    // Callers must keep the two apart.
    EXPECT_TRUE(card.GetLimitBreakRequire(2).isNone());
    EXPECT_FALSE(card.GetLimitBreakRequire(1).isNone()) << "a missing step costs nothing";
    card.refineType_limitBreak = 3;
    EXPECT_TRUE(card.GetLimitBreakRequire(1).empty()) << "type 3 has step 0 only";
    EXPECT_EQ(pairs(card.GetLimitBreakRequire(0)), (Pairs{{6001, 5}}));
}

TEST_F(RefineTest, TakesTheFirstCostThatThePlayerCanPay) {
    BuildData::GetInstance()->SetDataInfo(R"([{"id":70,"id_extraRequire1":701}])");
    const auto costs = [&](const List<int>& types) {
        return pairs(RefineTypeAction::GetReplaceStuff(card, types, 0, {70, 0}));
    };
    ClientData::instance->myItems = {New<Item>(701, 5)};
    // Type 4 asks for five of build 70's first extra, 701, and the player has exactly five.
    EXPECT_EQ(costs({4, 3}), (Pairs{{701, 5}}));
    EXPECT_EQ(costs({3, 4}), (Pairs{{701, 5}})) << "what a build stands for counts too";
    ClientData::instance->myItems = nullptr;
    // When no cost can be paid, the last type in the list is returned.
    EXPECT_EQ(costs({4, 3}), (Pairs{{6001, 5}})) << "he reads what he lacks";
    EXPECT_EQ(costs({}), Pairs());
}
