/*
 * Builds the command panel for one unit and keeps it in step with the guild skill that was picked.
 * Show replaces the buttons of the previous unit, adds one for each skill that isn't passive and
 * one for waiting, then activates the panel. A choice ends in Close, and disabling the panel takes
 * the mark off the unit. The static ins lets the guild skill list refresh the labels without
 * holding a reference to this panel.
 */
#include "battle/screen/ui_battle_command.h"

#include "battle/battle_events.h"
#include "battle/guild_skill_manager.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/turn_base_battle_controller.h"
#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "net/player_data.h"
#include "ui/movers/tween_clock.h"

DEFINE_COMPONENT(UIBattleCommand)

Ref<UIBattleCommand> UIBattleCommand::ins;

static constexpr int kWait = 69999;  // the skill that every unit has

void UIBattleCommand::onEnabled() {
    if (!Wheel) return;
    Wheel->angles({0, 0, 90});
    TweenClock::Begin(*Wheel, 0.42f, 0);
}

void UIBattleCommand::Show(Ref<BattleUnitData> u) {
    ins = this;
    // Has to come before current changes: it looks up the figure through current, so afterwards
    // the ring of the previous unit would stay lit.
    markAsked(false);
    current = u;
    showPicture();
    RefreshUI();
    BattleEvents::sound("hint");
    for (const Ref<UIBattleAction>& button : uIBattleActions)
        if (button) button->object().active(false), button->object().destroy();
    uIBattleActions.clear();
    for (const auto& slot : slots) slot->active(false);
    // Passive skills are skipped before a slot is taken, so they leave no gap between the buttons.
    for (const auto& own : u->SkillList)
        if (const auto skill = SkillData::GetInstance()->GetDataInfo(own->ID); !skill->IsPassive())
            addButton(skill, skill->GetInfo(u->atk, u->mag, own->Enhance, u->final_skill_power(), u->limit));
    // Waiting is added last and takes a slot like any other skill, so slots must hold one more
    // than the unit's active skills.
    const auto wait = SkillData::GetInstance()->GetDataInfo(kWait);
    addButton(wait, wait->GetInfo(100, 100, 0, 0, 0));
    object().active(true);
    markAsked(true);
}

void UIBattleCommand::showPicture() {
    const Shared<UserInfo> owner = current->playerDataRef ? current->playerDataRef->profile : nullptr;
    const auto card = TurnBaseBattleController::Instance->GetSkinInfoOverride(current);
    CoRoutineHub::GetInstance()->startTask(MyUnitSprite->Setup_big(card, owner));
}

void UIBattleCommand::addButton(const Shared<SkillData::Information>& skill, const std::string& info) {
    // The number of buttons added so far is the index of the next free slot: the first button goes
    // to slot 0, the third to slot 2.
    const size_t place = uIBattleActions.size();
    if (place >= slots.size()) return logWarning("A unit has more skills than the panel has room for.");
    slots[place]->active(true);
    Object& button = BattleAction->object().copy(slots[place]);
    button.active(true);
    UIBattleAction& action = componentOf<UIBattleAction>(button);
    action.Setup(skill, current, info);
    uIBattleActions.add(action);
}

void UIBattleCommand::markAsked(bool on) {
    // There may be no current unit, as before the first Show, or no figure for it on the field;
    // then there is no ring to switch.
    if (const auto figure = current ? UIBattleUnit::FindUnit(current) : nullptr) figure->ring->active(on);
}

void UIBattleCommand::RefreshUI() {
    // Being static, this can be called before a panel exists, and then there is nothing to
    // refresh.
    if (!ins) return;
    const bool isAllowed = TurnBaseBattleController::CanUseGuildSkill(BattleDataCache::areaID);
    ins->GuillSkillButton->active(isAllowed);
    if (!isAllowed) return;
    const auto picked = UIBattleGuildSkill::NextSkill;
    ins->GuildSkillLabel->object().active(bool(picked));
    if (picked) ins->GuildSkillLabel->text(picked->GetName());
    ins->GuildSkillSPLabel->text(format("{0}/{1}", GuildSkillManager::SP, GuildSkillManager::MaxSP));
}

void UIBattleCommand::OnSkill() {
    BattleEvents::sound("click");
    Close();
}

void UIBattleCommand::OnBack() {
    BattleEvents::sound("cancel2");
    // Set before closing, so that whoever sees the panel closed already finds the reason.
    isBack = true;
    Close();
}

void UIBattleCommand::OnGuildSkill() {
    GuildSkill->Open();
    BattleEvents::sound("click");
}
