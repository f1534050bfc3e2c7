/*
 * Shows one skill as a button and turns a press into the unit's next order. Setup stores the skill
 * and its unit, and refresh then decides again on every frame whether the skill can be used.
 * OnAciton relies on that last answer: it either explains the refusal or writes the order into the
 * unit data and closes the command panel.
 */
#include "battle/screen/ui_battle_action.h"

#include "battle/battle_events.h"
#include "battle/buff_ids.h"
#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"

DEFINE_COMPONENT(UIBattleAction)

void UIBattleAction::Setup(Shared<SkillData::Information> skill, Ref<BattleUnitData> unit, const std::string& info) {
    sdo = std::move(skill);
    current = unit;
    SkillName->text(sdo->GetName());
    SkillInfo->text(info);
    if (icon) sdo->GetSprite(Ref<UISprite>(icon));
    refresh();
}

void UIBattleAction::refresh() {
    if (!sdo || !current) return;
    // Mana equal to the cost is enough: with a cost of 30, 30 mp enables the button and 29 dims it
    // to half. Skills that cost nothing are never sealed.
    canUse = current->mp >= sdo->mpCost && !isSealed();
    const float alpha = canUse ? 1 : 0.5f;
    SkillName->alpha(alpha);
    SkillInfo->alpha(alpha);
    icon->alpha(alpha);
    glow->active(canUse && sdo->mpCost > 0);
}

bool UIBattleAction::isSealed() const { return sdo->mpCost > 0 && current->holds(BuffId::NO_ULTIMATE); }

std::string UIBattleAction::whyNot() const {
    if (isSealed()) return Caption::Get("4_battle_sealed", sdo->GetName());
    return Caption::Get("4_battle_needsMana", sdo->GetName(), sdo->mpCost, current->mp);
}

void UIBattleAction::OnAciton() {
    BattleEvents::sound(canUse ? "click" : "hint");
    TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    if (!canUse) return screen.PopUpNoReplyQuickMsg(whyNot());
    const Ref<BattleUnitData> unit = screen.GetBattleCommandCurrent();
    unit->NextSkillID = sdo->id;
    // A target of -1 aims the skill at the unit itself. Otherwise the player is asked only when
    // num is 1; a skill with target 1 and num 3 opens no panel and leaves NextTarget as it was.
    if (sdo->target == -1)
        screen.SetBattleCommandCurrentNextTarget(unit);
    else if (sdo->num == 1)
        screen.ShowTargetSelectPanel(sdo->target == 1, current, sdo->id, false);
    screen.CloseBattleCommand();
}
