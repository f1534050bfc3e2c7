/*
 * Lists the guild skills and records the one the player picks. The rows are built once, on the
 * first frame, while Open only updates the SP display and shows the panel. A click passes through
 * ClickSkillCB, which checks the cost and the cooldown, stores the pick in the static fields, asks
 * for a target if one is needed and closes the list. Cancelling clears the pick instead.
 */
#include "battle/screen/ui_battle_guild_skill.h"

#include "battle/battle_events.h"
#include "battle/guild_skill_manager.h"
#include "battle/screen/ui_battle_command.h"
#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "social/guild/guild_skill_object.h"

DEFINE_COMPONENT(UIBattleGuildSkill)

Shared<SkillData::Information> UIBattleGuildSkill::NextSkill;
Ref<BattleUnitData> UIBattleGuildSkill::NextTarget;
static const ResetStep reset(UIBattleGuildSkill::ResetTurnSetting);

static TurnBaseBattleUIBase& screen() { return *TurnBaseBattleController::Instance->turnBaseBattleUI; }

void UIBattleGuildSkill::Open() {
    MP->text(format("{0} / {1}", GuildSkillManager::SP, GuildSkillManager::MaxSP));
    // The bar takes a fraction: 30 SP of 120 gives 0.25. The lower bound of 1 prevents a division
    // by zero when MaxSP is 0.
    pool->value(float(GuildSkillManager::SP) / float(std::max(GuildSkillManager::MaxSP, 1)));
    object().active(true);
}

Routine UIBattleGuildSkill::InitializeUI() {
    using Skill = Shared<SkillData::Information>;
    ScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await ScrollView->ShowList<BaseScrollViewObject>(
        GuildSkillManager::GetInstance()->GetSkill(),
        [this](int, const Skill& skill, BaseScrollViewObject& row, bool& isShown) {
            // Only rows that are a GuildSkillObject can show a skill. Others are hidden and
            // logged, and the rest of the list is still built.
            GuildSkillObject* const object = dynamic_cast<GuildSkillObject*>(&row);
            isShown = object != nullptr;
            if (object)
                object->Setup(skill, 0, On(this, [this](auto picked) { ClickSkillCB(picked); }));
            else
                logWarning(format("Didn't attach UISkillInfo, skip show: {0}", skill->id));
        },
        nullptr, 1, -1);
}

void UIBattleGuildSkill::ClickSkillCB(Ref<GuildSkillObject> row) {
    // SP equal to the cost is enough. When a skill is both too dear and cooling down, the message
    // about SP wins.
    const bool isTooDear = GuildSkillManager::SP < row->SP;
    if (isTooDear || GuildSkillManager::GetInstance()->GetColdDownTime(row->skill->id) != 0) {
        BattleEvents::sound("cancel");
        return screen().PopUpNoReplyQuickMsg(
            Caption::Get(isTooDear ? "2_lobby_guildSkill_skillMsg_SP" : "2_lobby_guildSkill_skillMsg_CD"));
    }
    // Stored before RefreshUI is called below, because that reads NextSkill to show the name on
    // the command panel.
    NextSkill = row->skill;
    NextTarget = nullptr;  // of the skill that was picked before
    OnAciton(*NextSkill);
    UIBattleCommand::RefreshUI();
    OnSkillClick(NextSkill);
}

void UIBattleGuildSkill::OnAciton(const SkillData::Information& sdo) {
    BattleEvents::sound("click");
    // Skills that need no single chosen target stop here, and the command panel stays open so the
    // unit can still get its own order. Only a skill with num 1 and a target other than -1 goes on
    // to the target panel.
    if (sdo.target == -1 || sdo.num != 1) return;
    screen().ShowTargetSelectPanel(sdo.target == 1, nullptr, sdo.id, true);
    screen().CloseBattleCommand();
}

void UIBattleGuildSkill::OnCancel() {
    // Clears the pick first, so that the refresh finds no skill and hides its label.
    ResetTurnSetting();
    UIBattleCommand::RefreshUI();
    Close();
}
