#include "battle/screen/ui_battle_command.h"

#include "battle/battle_events.h"
#include "battle/turn_base_battle_controller.h"
#include "core/file_manager.h"

DEFINE_COMPONENT(UIBattleCommand)

static constexpr int kWait = 69999;  // the skill that every unit has

void UIBattleCommand::Show(Ref<BattleUnitData> u) {
    markAsked(false);
    current = u;
    MyUnitSprite->data(FileManager::LoadSkeletonAsset(u->SkeletonBundlePath, u->SkeletonPath));
    MyUnitSprite->animation("idle");
    BattleEvents::sound("hint");
    for (const Ref<UIBattleAction>& button : uIBattleActions)
        if (button) button->object().active(false), button->object().destroy();
    uIBattleActions.clear();
    for (const auto& own : u->SkillList)
        if (const auto skill = SkillData::GetInstance()->GetDataInfo(own->ID); !skill->IsPassive())
            addButton(skill, skill->GetInfo(u->atk, u->mag, own->Enhance, u->final_skill_power(), u->limit));
    const auto wait = SkillData::GetInstance()->GetDataInfo(kWait);
    addButton(wait, wait->GetInfo(100, 100, 0, 0, 0));
    object().active(true);
    markAsked(true);
}

void UIBattleCommand::addButton(const Shared<SkillData::Information>& skill, const std::string& info) {
    Object& button = BattleAction->object().copy(BattleAction->object().parent());
    button.active(true);
    UIBattleAction& action = *button.get<UIBattleAction>();
    action.Setup(skill, current, info);
    uIBattleActions.add(action);
}

void UIBattleCommand::markAsked(bool on) {
    if (const auto figure = current ? UIBattleUnit::FindUnit(current) : nullptr) figure->ring->active(on);
}

void UIBattleCommand::OnBack() {
    BattleEvents::sound("cancel2");
    isBack = true;
    Close();
}
