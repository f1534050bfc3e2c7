#include "social/guild/guild_skill_panel.h"

#include "core/caption.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/tutorial/tutorial_page_trigger.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(GuildSkillPanel)

constexpr int kNone = -1;  // as a type of refinement

void GuildSkillPanel::onCreated() {
    helper->isTargetObjectOpening = TutorialSystem::InTutorial;
    helper->object().active(true);
}

void GuildSkillPanel::InitializeUI() {
    const UserInfo& player = *ClientData::instance->myProfile;
    showSkills<GuildSkillObject>(SkillData::GetInstance()->GetGuildSkills());
    point->text(player.GetRestGuildPoint());
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    selectSkill_subUI->object().active(bool(skill));
    if (!skill) return;
    const bool isLearned = player.IsLearnedGuildSkill(selected);
    selectSkill_subUI->Setup(skill, 0, nullptr);
    learnBtn->object().active(!isLearned);
    forgetBtn->object().active(isLearned);
}

// What the skill itself asks for, or else the usual price.
static List<Shared<Stuff>> costsOf(const SkillData::Information& skill, int type, const List<Shared<Stuff>>& usual) {
    const auto own = type > 0 ? RefineData::GetInstance()->GetRefineRequire(skill, type, 0) : nullptr;
    return own.empty() ? usual : own;
}

void GuildSkillPanel::LearnSkill() {
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    const int usual = ConfigIntData::GetInstance()->GetConfig("guild_skill_learnRefine");
    const auto costs = skill->learnRefineType == kNone ? List<Shared<Stuff>>(kEmpty)
                                                       : costsOf(*skill, skill->learnRefineType, priceOf(usual));
    costs.add(New<Stuff>(ItemData::GetInstance()->GetIDByUsage(ItemData::UsageType::GUILD_PT), skill->learnPoint));
    change(Caption::Get("2_lobby_guildSkill_title_learn"),
           Caption::Get("2_lobby_guildSkill_msg_learn", skill->GetName()), costs,
           [id = selected](const auto& reply) { return ServerAPI::ChangeGuildSkill(0, id, reply); });
}

void GuildSkillPanel::ForgetSkill() {
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    if (skill->forgetRefineType == kNone)
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_guildSkill_cannot_forget"));
    const int usual = ConfigIntData::GetInstance()->GetConfig("guild_skill_forgetRefine");
    change(Caption::Get("2_lobby_guildSkill_title_forget"),
           Caption::Get("2_lobby_guildSkill_msg_forget", skill->GetName()),
           costsOf(*skill, skill->forgetRefineType, priceOf(usual)),
           [id = selected](const auto& reply) { return ServerAPI::ChangeGuildSkill(1, id, reply); });
}
