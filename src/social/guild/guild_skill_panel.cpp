/*
 * Lets the player learn guild skills and forget them, one or all at once. InitializeUI draws the
 * page for the selected skill, and the buttons work out a price and hand it with the server calls
 * to change() of SkillLessons, which asks, sends and draws anew. A refinement type of kNone means
 * no materials when learning, but rules out forgetting.
 */
#include "social/guild/guild_skill_panel.h"

#include "cards/my_unit_sprite.h"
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
    SkillLessons::onCreated();
    // The condition is set before the helper is switched on, so that it already holds when the
    // helper starts.
    helper->isTargetObjectOpening = TutorialSystem::InTutorial;
    helper->object().active(true);
}

void GuildSkillPanel::onEnabled() {
    SkillLessons::onEnabled();
    if (hero) startTask(hero->Setup_big(CardData::GetInstance()->GetDataInfoMain()));
}

// The learned skills that hold points.
static List<int> paidSkills() {
    // A copy, because removeIf would otherwise take skills out of the profile itself.
    List<int> skills = ClientData::instance->myProfile->guildSkills.copy();
    skills.removeIf([](int id) {
        const auto skill = SkillData::GetInstance()->GetDataInfo(id);
        return !skill || skill->learnPoint <= 0;
    });
    return skills;
}

// What the skill itself asks for, or else the usual price.
static List<Shared<Stuff>> costsOf(const SkillData::Information& skill, int type, const List<Shared<Stuff>>& usual) {
    // A type of 0 or less has no entry of its own, and an entry may turn out empty; both lead to
    // the usual price.
    const auto own = type > 0 ? RefineData::GetInstance()->GetRefineRequire(skill, type, 0) : nullptr;
    return own.empty() ? usual : own;
}

// The points are added in every case. A skill with type -1 and 3 points costs just those 3; with
// type 0 the usual materials from the config come on top.
List<Shared<Stuff>> GuildSkillPanel::priceToLearn(const SkillData::Information& skill) {
    const int usual = ConfigIntData::GetInstance()->GetConfig("guild_skill_learnRefine");
    const auto costs = skill.learnRefineType == kNone ? List<Shared<Stuff>>(kEmpty)
                                                      : costsOf(skill, skill.learnRefineType, priceOf(usual));
    costs.add(New<Stuff>(ItemData::GetInstance()->GetIDByUsage(ItemData::UsageType::GUILD_PT), skill.learnPoint));
    return costs;
}

void GuildSkillPanel::InitializeUI() {
    const UserInfo& player = *ClientData::instance->myProfile;
    // Goes first, as it selects the first skill when none is chosen yet, and all that follows
    // looks up the selected one.
    showSkills<GuildSkillObject>(SkillData::GetInstance()->GetGuildSkills());
    point->text(player.GetRestGuildPoint());
    // The button can be pressed as soon as a learned skill holds points, even if none of them can
    // be forgotten; forget() then says so.
    resetAllBtn->enable(!paidSkills().empty());
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    selectSkill_subUI->object().active(bool(skill));
    if (!skill) return;
    const bool isLearned = player.IsLearnedGuildSkill(selected);
    selectSkill_subUI->Setup(skill, 0, nullptr);
    learnBtn->object().active(!isLearned);
    showPrice(priceToLearn(*skill));
    forgetBtn->object().active(isLearned);
}

void GuildSkillPanel::LearnSkill() {
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    // The id is captured now, so the answer to the dialog concerns this skill even if another is
    // selected later. The leading 0 in the call learns, the 1 in forget() forgets.
    change(Caption::Get("2_lobby_guildSkill_title_learn"),
           Caption::Get("2_lobby_guildSkill_msg_learn", skill->GetName()), priceToLearn(*skill),
           {[id = selected](const auto& reply) { return ServerAPI::ChangeGuildSkill(0, id, reply); }});
}

void GuildSkillPanel::ForgetSkill() {
    const auto skill = SkillData::GetInstance()->GetDataInfo(selected);
    forget({selected}, Caption::Get("2_lobby_guildSkill_title_forget"),
           Caption::Get("2_lobby_guildSkill_msg_forget", skill->GetName()));
}

void GuildSkillPanel::ForgetAllSkill() {
    forget(paidSkills(), Caption::Get("2_lobby_guildSkill_title_forgetAll"),
           Caption::Get("2_lobby_guildSkill_msg_forgetAll"));
}

// Serves one skill as well as all. Every skill that can be forgotten adds its price and a call of
// its own: of three skills with one of type kNone, two are paid for and two calls are sent.
void GuildSkillPanel::forget(const List<int>& skills, const Text& title, const Text& question) {
    const int usual = ConfigIntData::GetInstance()->GetConfig("guild_skill_forgetRefine");
    const List<Shared<Stuff>> costs = kEmpty;
    std::vector<Call> calls;
    for (const int id : skills) {
        const auto skill = SkillData::GetInstance()->GetDataInfo(id);
        if (!skill || skill->forgetRefineType == kNone) continue;
        costs.addRange(costsOf(*skill, skill->forgetRefineType, priceOf(usual)));
        calls.push_back([id](const auto& reply) { return ServerAPI::ChangeGuildSkill(1, id, reply); });
    }
    // Must come before change(), because sending takes the first call without looking whether
    // there is one.
    if (calls.empty()) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_guildSkill_cannot_forget"));
    // The prices were gathered skill by skill, so the same item may occur several times until it
    // is merged here.
    change(title, question, ClientData::MergeSameContent(costs), calls);
}
