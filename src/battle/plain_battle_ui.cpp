#include "battle/plain_battle_ui.h"

#include "battle/turn_base_battle_controller.h"

DEFINE_COMPONENT(PlainBattleUI)

void PlainBattleUI::EnemyWaveRefresh() {
    const int wave = turnBaseBattleController->CurrentEnemyWave;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.Team != 0 && u.wave_id == wave; });
}

void PlainBattleUI::AllyWaveRefresh() {
    const int wave = turnBaseBattleController->CurrentAllyWave;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.Team == 0 && u.wave_id == wave; });
}

void PlainBattleUI::RefreshGVGBattle() {
    UIBattleUnit::RemoveStageUnit();
    const int battle = turnBaseBattleController->CurrentGVGIndex;
    turnBaseBattleController->PlaceUnits([=](const BattleUnitData& u) { return u.battle_id == battle; });
}

void PlainBattleUI::ShowBattleCommand(Unit u) {
    if (command) command(u);
}
