/*
 * Fights sample battles, then runs them again from their record and demands the same course.
 * BattleRun plays a battle and keeps its record; BattleRun::again follows that record and returns
 * a text that has to be empty. Player data and settings are static, so each round enters its
 * battle anew before the run.
 */
#include <gtest/gtest.h>

#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "engine/text/format.h"
#include "net/client_data.h"
#include "net/team.h"

// Only the record counts: neither the player's data nor the pace make a difference.
TEST(BattleReplay, EveryBattleTakesTheSameCourseAgain) {
    resetAll();
    setLogHandler([](LogLevel, std::string_view) {});
    const TempFolder folder;  // other parts of the tests run at the same time
    const BattleWorld world;
    for (int seed = 1; seed <= 5; seed++)
        for (const SampleBattle& battle : SampleBattle::everywhere(seed)) {
            SCOPED_TRACE(format("seed {0}, quest {1}-{2}", seed, battle.area, battle.quest));
            // The round before ended with the speed-up switched on, so it has to be switched off
            // again before this battle is fought.
            ClientConfig::Set(ClientConfigKey::ForBool::battle_isSpeedUp, false);
            battle.enter();
            const BattleRun run(seed == 1 ? BattleRunOptions() : battle.tapping());
            ASSERT_NE(run.result, BATTLE_RESULT::NONE);
            // Going through JSON and back makes the replay live on what the written record holds,
            // not on objects left over from the run.
            const auto stored = json::read<Shared<BattleLog>>(json::write(run.stored()));
            ClientData::Reset();
            ClientConfig::Set(ClientConfigKey::ForBool::battle_isSpeedUp, true);
            // The frame length grows with the seed, from 0.02 seconds for seed 1 to 0.1 for seed
            // 5.
            ASSERT_EQ(BattleRun::again(stored, {.frameSeconds = 0.02 * seed}), "");
        }
}

// The map sets up its own copies of cards 1001 and 1003, with the asset ids of the team's.
TEST(BattleReplay, UnitsWithTheSameIdFollowTheRecordFromTheStart) {
    resetAll();
    setLogHandler([](LogLevel, std::string_view) {});
    const TempFolder folder;
    const BattleWorld world;
    for (int seed = 1; seed <= 60; seed++) {
        SCOPED_TRACE(seed);
        const SampleBattle battle{.area = 1, .quest = 3, .seed = seed, .team = {"1003", "1001"}};
        battle.enter();
        // Odd seeds run with the default options, even ones with the battle's own tapping.
        const BattleRun run(seed % 2 ? BattleRunOptions() : battle.tapping());
        ASSERT_NE(run.result, BATTLE_RESULT::NONE);
        ASSERT_EQ(BattleRun::again(run.stored()), "");
    }
}

TEST(BattleReplay, ACompanionMayFightInSeveralBattlesOfASeries) {
    resetAll();
    setLogHandler([](LogLevel, std::string_view) {});
    const TempFolder folder;
    const BattleWorld world;
    for (int seed = 1; seed <= 12; seed++) {
        SCOPED_TRACE(seed);
        const SampleBattle battle{.area = 10, .quest = 0, .seed = seed, .level = 10, .team = {"1001", "1002"}};
        battle.enter();
        // Both companions stand in three of the ten slots, in changing order. This replaces the
        // team of the entered battle, so it has to come after enter and before the run.
        ClientData::instance->myTeams[0]->member = {"A1", "A2", "", "", "A2", "A1", "", "", "A1", "A2"};
        const BattleRun run(battle.tapping());
        ASSERT_NE(run.result, BATTLE_RESULT::NONE);
        ASSERT_EQ(BattleRun::again(run.stored()), "");
    }
}
