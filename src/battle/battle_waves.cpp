/*
 * Finds out whether a side's wave or a battle of a series is over and moves the battle on.
 * HandleGVG picks the check by IsGVG; the check changes the controller's counters first, then
 * waits for the transition and refreshes the field. hasNextWave is cleared at the start and set as
 * the last step, so it tells the outcome only once the routine has ended.
 */
#include "battle/turn_loop.h"

// After a side's wave or a battle of a series is decided, the next one begins, with a new turn.

Routine TurnLoop::HandleGVG() {
    hasNextWave = false;
    if (battle.IsGVG)
        co_await checkSeries();
    else
        co_await checkWaves();
}

Routine TurnLoop::checkSeries() {
    const auto fights = [this](bool ally) {
        return battle.ListUnitData.any([=, this](const Unit& unit) {
            return (unit->Team == 0) == ally && unit->hp > 0 && unit->battle_id == battle.CurrentGVGIndex;
        });
    };
    while (battle.GVGResultState.count() <= battle.CurrentGVGIndex) battle.GVGResultState.add(0);  // numbers with gaps
    int& result = battle.GVGResultState[size_t(battle.CurrentGVGIndex)];
    if (!fights(false)) result = 1;
    // This test comes second on purpose of its result: when neither side has a living unit, 2
    // replaces the 1 set above. A maxTurn of 0 means no limit. While both sides still stand and
    // turns are left, the routine ends here and the result stays.
    if (!fights(true) || (battle.map->maxTurn > 0 && battle.TurnCount >= battle.map->maxTurn))
        result = 2;
    else if (fights(false))
        co_return;

    const int next = battle.CurrentGVGIndex + 1;
    // Without units for the next number the series is over; the index stays and hasNextWave
    // remains false.
    if (!battle.ListUnitData.any([=](const Unit& unit) { return unit->battle_id == next; })) co_return;
    battle.CurrentGVGIndex = next;
    co_await battle.turnBaseBattleUI->GVGNextBattleTransition();
    battle.TurnCount = 0;
    battle.turnBaseBattleUI->RefreshGVGBattle();
    co_await Wait::frame();
    battle.AllyGrid->requestLayout();
    hasNextWave = true;
}

Routine TurnLoop::checkWaves() {
    const auto isLeft = [this](bool ally, int wave, bool deadToo) {
        return battle.ListUnitData.any([=](const Unit& unit) {
            return (unit->Team == 0) == ally && unit->wave_id == wave && (deadToo || unit->hp > 0);
        });
    };
    // Both sides are judged before a counter moves, so both can change waves in the same call.
    const bool enemyIsOver =
        battle.CurrentEnemyWave < battle.MaxEnemyWave && !isLeft(false, battle.CurrentEnemyWave, false);
    const bool allyIsOver = battle.CurrentAllyWave < battle.MaxAllyWave && !isLeft(true, battle.CurrentAllyWave, false);
    if (enemyIsOver) battle.CurrentEnemyWave++;
    // The dead count in this test, because it asks whether the wave has units at all. If wave 2
    // has no ally, wave 1 is followed by wave 3.
    if (allyIsOver && !isLeft(true, ++battle.CurrentAllyWave, true)) battle.CurrentAllyWave++;
    if (!enemyIsOver && !allyIsOver) co_return;
    if (enemyIsOver) {
        co_await battle.turnBaseBattleUI->EnemyNextWaveTransition();
        battle.EnemyWaveRefresh();
    }
    if (allyIsOver) {
        co_await battle.turnBaseBattleUI->AllyNextWaveTransition();
        battle.AllyWaveRefresh();
        co_await Wait::frame();
        battle.AllyGrid->requestLayout();
    }
    hasNextWave = true;
}
