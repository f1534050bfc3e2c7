/*
 * Marks the units that the player may choose as the target of a skill. Show() stores side and unit
 * and sets the marks, each frame sets them again, and disabling the panel clears them. OnBack()
 * leaves isBack raised for a unit's skill, but resets the guild skill's own setting instead.
 */
#include "battle/screen/ui_target_select_panel.h"

#include "battle/battle_events.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/turn_base_battle_controller.h"

DEFINE_COMPONENT(UITargetSelectPanel)

void UITargetSelectPanel::Show(bool isToEnemy, Ref<BattleUnitData> u, int skillID, bool _isGuildSkill) {
    isBack = false;
    isGuildSkill = _isGuildSkill;
    // Without a unit the earlier one stays in current; for a guild skill markTargets() ignores it.
    if (u) current = u;
    Team = isToEnemy ? 1 : 0;
    object().active(true);
    ToEnemy->active(isToEnemy);
    ToAlly->active(!isToEnemy);
    const auto skill = SkillData::GetInstance()->GetDataInfo(skillID);
    skillName->text(skill->GetName());
    skill->GetSprite(Ref<UISprite>(skillIcon));
    markTargets(true);
}

// With Team 1, living enemies get the mark, while allies and fallen enemies go dark. The aiming
// unit gets the ring and stays bright even if it cannot be chosen. Turning off clears all three on
// each figure, whatever its state.
void UITargetSelectPanel::markTargets(bool on) const {
    const Ref<BattleUnitData> aiming = isGuildSkill ? nullptr : current;
    for (const Ref<UIBattleUnit>& figure : UIBattleUnit::onField()) {
        const bool canBeChosen = figure->Data->Team == Team && figure->Data->hp > 0;
        figure->mark->active(on && canBeChosen);
        figure->ring->active(on && figure->Data == aiming);
        figure->isDark = on && !canBeChosen && figure->Data != aiming;
    }
}

void UITargetSelectPanel::OnBack() {
    BattleEvents::sound("cancel2");
    if (isGuildSkill)
        UIBattleGuildSkill::ResetTurnSetting();
    else
        isBack = true;
    Close();  // and its marks with it, before the other panel sets its own
    // A guild skill interrupts the unit that is asked, which need not be the one that aimed last.
    TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    if (const Ref<BattleUnitData> asked = screen.GetBattleCommandCurrent()) screen.ShowBattleCommand(asked);
}
