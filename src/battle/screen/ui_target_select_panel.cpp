#include "battle/screen/ui_target_select_panel.h"

#include "battle/battle_events.h"
#include "battle/guild_skill_manager.h"
#include "battle/turn_base_battle_controller.h"

DEFINE_COMPONENT(UITargetSelectPanel)

void UITargetSelectPanel::Show(bool isToEnemy, Ref<BattleUnitData> u, int, bool _isGuildSkill) {
    isBack = false;
    isGuildSkill = _isGuildSkill;
    if (u) current = u;
    Team = isToEnemy ? 1 : 0;
    object().active(true);
    ToEnemy->active(isToEnemy);
    ToAlly->active(!isToEnemy);
    markTargets(true);
}

void UITargetSelectPanel::markTargets(bool on) const {
    for (const Ref<UIBattleUnit>& figure : UIBattleUnit::onField())
        figure->mark->active(on && figure->Data->Team == Team && figure->Data->hp > 0);
}

void UITargetSelectPanel::OnBack() {
    BattleEvents::sound("cancel2");
    if (isGuildSkill)
        UIBattleGuildSkill::ResetTurnSetting();
    else
        isBack = true;
    if (current) TurnBaseBattleController::Instance->turnBaseBattleUI->ShowBattleCommand(current);
    Close();
}
