/*
 * Follows the hints that tell where an item can be found, from the bag to the place and back. Each
 * hint is a row whose name begins with its kind, and the tests pick rows by that name. Whether a
 * tap led away is judged by the pages that vanish and by the bag button being out of reach.
 */
#include "items/speed_access.h"

#include "lobby/lobby_mode.h"
#include "tests/support/road.h"

namespace {

constexpr int kOil = 10031, kBead = 10005, kMedal = 10734;

struct SpeedAccessTest : RoadTest {
    SpeedAccessTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        answer("bag");
    }
    static void answer(const std::string& button) {
        player::click(button);
        player::frames(60);
    }
    // Row names in display order. The SpeedAccess page must be open.
    static std::vector<std::string> ways() {
        std::vector<std::string> all;
        for (const auto& row :
             LobbyMode::instance->GetUI("prefab", "SpeedAccess")->get<SpeedAccess>()->scrollView->GetSortObjects())
            all.push_back(row->name());
        return all;
    }
    // Back to the hall by the back key, and into the bag again.
    static bool returns() {
        // Tries the bag before the first press of Escape, then once after each, five tries in all.
        // A page that needs more steps back makes it return false.
        for (int i = 0; i < 5; i++, player::key(Key::Escape), player::frames(60))
            if (player::tryClick("bag")) return player::frames(60), true;
        return false;
    }
};

}  // namespace

TEST_F(SpeedAccessTest, LeadsToAShopAQuestAndSweepingAndBack) {
    // One round per kind. Each starts from the open bag, which returns() has to restore for the
    // next.
    for (const char* const kind : {"001_", "004_", "013_"}) {
        answer(toText(kOil)), answer("seekBtn");
        const auto all = ways();
        EXPECT_TRUE(std::ranges::is_sorted(all)) << "shops, quests, sweeping";
        const auto way = std::ranges::find_if(all, [&](const std::string& name) { return name.starts_with(kind); });
        ASSERT_NE(way, all.end()) << kind;
        answer(*way);
        EXPECT_FALSE(isShown("prefab_SpeedAccess"));
        EXPECT_FALSE(isShown("prefab_Backpack"));
        EXPECT_FALSE(player::tryClick("bag")) << kind << " leads somewhere";
        EXPECT_TRUE(returns());
    }
}

TEST_F(SpeedAccessTest, WhoeverHasAPageOfHisOwnIsMetThere) {
    // Opens the hints by command, without going through the bag.
    CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, kBead, -1));
    player::frames(60), answer("004_000008_001");
    EXPECT_TRUE(isShown("prefab_UIWorldBoss"));
    EXPECT_FALSE(isShown("prefab_QuestPanel"));
}

TEST_F(SpeedAccessTest, SaysSoWhenThereIsNoWay) {
    answer(toText(kMedal)), answer("seekBtn");
    // The page opens with no rows, and neither category heading may stand over nothing.
    EXPECT_TRUE(ways().empty());
    EXPECT_FALSE(isShown("category_quest") || isShown("category_shop"));
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(isShown("seekBtn")) << "the bag is still there";
}
