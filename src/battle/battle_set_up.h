#pragma once
#include "battle/turn_base_battle_controller.h"

// Prepares a battle from the context: both players, the map, the scripts and all units. It draws random numbers too,
// in the order of the map's points.
class BattleSetUp {
public:
    explicit BattleSetUp(TurnBaseBattleController& battle) : battle(battle) {}
    // False: there is nothing to fight, and the way back has begun.
    bool run();

private:
    using Unit = TurnBaseBattleController::Unit;
    using Map = Shared<BattleMapData::Information>;
    using Point = Shared<BattleMapData::Information::PointData>;
    using PointType = BattleMapData::Information::PointType;
    using Player = Shared<PlayerData>;
    using CardRef = Shared<Card>;

    // Ends the set-up; replays tell the problem in other words.
    [[noreturn]] void fail(const std::string& problem, const std::string& replayProblem) const;

    void reset();
    void readReplay();
    void beginRecord();
    void checkOpponent();
    void loadMap();
    void setUpScripts();
    void setUpSeries();

    // --- Units (unit_set_up.cpp)
    void placeUnits();
    bool buildUnit(const Point& point, int index);
    CardRef takeTeamCard(Player& owner);
    void addMemoryCards(BattleUnitData& unit, const Point& holder, Player& owner);
    bool takeMemoryCard(size_t slot, CardRef& card, Player& owner) const;
    CardRef drawOwnCard(int cardID, CardRef otherwise) const;
    CardRef supportCard(bool isMemoryCard) const;
    void join(Unit unit);
    void linkHosts();

    TurnBaseBattleController& battle;
    Shared<Team> team;
    size_t teamCheckIdx = 0;
    bool hasPlayerSlot = false, hasPlayerCard = false;
};
