/*
 * Brings units onto the field for screens that do not override these methods. Each reads the
 * current wave or battle from the controller and hands back a test to its PlaceUnits(), so
 * Initialize() must have been called before.
 */
#include "battle/turn_base_battle_ui_base.h"

#include "battle/turn_base_battle_controller.h"

DEFINE_COMPONENT(TurnBaseBattleUIBase)

void TurnBaseBattleUIBase::EnemyWaveRefresh() {
    const int wave = turnBaseBattleController->CurrentEnemyWave;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.Team != 0 && u.wave_id == wave; });
}

void TurnBaseBattleUIBase::AllyWaveRefresh() {
    const int wave = turnBaseBattleController->CurrentAllyWave;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.Team == 0 && u.wave_id == wave; });
}

void TurnBaseBattleUIBase::RefreshGVGBattle() {
    // Figures of the last battle go first. The test then takes both sides and ignores waves.
    UIBattleUnit::RemoveStageUnit();
    const int battle = turnBaseBattleController->CurrentGVGIndex;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.battle_id == battle; });
}

// Gives callers something to await where a screen has nothing to show.
Routine TurnBaseBattleUIBase::oneFrame() { co_await Wait::frame(); }
