#pragma once
#include <gtest/gtest.h>

#include "battle/battle_run.h"
#include "battle/turn_base_battle_controller.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/skill_data.h"

// Battles small enough to work out by hand. Every unit has 100 of each stat, so that a blow of power 1 takes 50 points,
// and no critical hits unless a test wants them. Side 0 is the player's; units are named NPC_<side>_<place on the map>.
struct SmallBattle : testing::Test {
    using Point = BattleMapData::Information::PointData;

    void SetUp() override;
    void TearDown() override;

    // Rows of the tables, as JSON objects; single quotes will do.
    static void skills(const std::string& rows);
    static void buffs(const std::string& rows);

    // A unit of side 0 or 1 with one skill. Its card has the number of its element, from 1 to 3.
    Point& unit(int side, int hp, int agi, int skill);
    BattleMapData::Information map;

    // Fights until the end.
    BattleRun fight(const BattleRunOptions& options = {});
    int seed = 1;
    Text supporterUID;
    int draws = 0;  // of random numbers, in the last fight

    // The units of the map on the field, without a fight.
    TurnBaseBattleController& stand();
    Ref<BattleUnitData> standing(size_t place) const;

private:
    void enter();
};
