/*
 * Shows the skills of the player's guild with their levels and lets the president raise them or
 * reset them all. Both the rows and the panel read the levels from myKnightInfo, and InitializeUI
 * draws everything again from it. Changes go through change() of SkillLessons with a price and a
 * single server call.
 */
#include "social/guild/knight_skill_panel.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/user_info.h"

DEFINE_COMPONENT(KnightSkillObject)
DEFINE_COMPONENT(KnightSkillPanel)

static const KnightInfo& ownKnight() { return *ClientData::instance->myKnightInfo; }

void KnightSkillObject::Setup(const Shared<BuffData::Information>& skillInfo, int index,
                              Callback<Ref<KnightSkillObject>> onClick) {
    const int level = ownKnight().GetKnightSkillLevel(skillInfo->id), most = skillInfo->levelMax;
    clickCB = std::move(onClick);
    info->Setup(skillInfo, nullptr);
    learnPoint->text(skillInfo->learnPoint);
    learnNotYetHint->active(level < 1);
    learnedHint->active(level > 0);
    // Before the first lesson the label tells the highest level, afterwards the progress: level 2
    // of 5 reads "2/5" and fills the stars to 0.4.
    this->level->text(level < 1 ? Caption::Get("2_lobby_knightSkill_levelMax", most)
                                : Caption::Get("2_lobby_knightSkill_level", format("{0}/{1}", level, most)));
    level_stars->value(most > 0 ? float(level) / float(most) : 0);
    // A skill with a single level has no progress to show beyond the learned hint.
    level_stars->object().active(most > 1);
    SetupUID(format("{0:0000}_{1}", index, skillInfo->id));
}

// The current level is not part of the lookup, so the first lesson and an upgrade are priced
// alike. A type of 0 or less leaves only the points.
static List<Shared<Stuff>> priceOfStep(const BuffData::Information& skill) {
    const auto costs = skill.learnRefineType > 0
                           ? RefineData::GetInstance()->GetRefineRequire(skill, skill.learnRefineType, 0)
                           : List<Shared<Stuff>>(kEmpty);
    costs.add(New<Stuff>(ItemData::GetInstance()->GetIDByUsage(ItemData::UsageType::KNIGHT_PT), skill.learnPoint));
    return costs;
}

void KnightSkillPanel::InitializeUI() {
    const auto skills = BuffData::GetInstance()->GetKnightSkills();
    const bool isPresident = ClientData::instance->myProfile->knightPosition == KnightPosition::President;
    // Has to run before the lookup below, since it may set selected to the first skill.
    showSkills<KnightSkillObject>(skills);
    knight->Setup(ClientData::instance->myKnightInfo);
    point->text(ownKnight().GetRestKnightPoint());
    // Members other than the president do not see the button; the president sees it disabled while
    // nothing has been learned.
    resetAllBtn->object().active(isPresident);
    resetAllBtn->enable(!ownKnight().knightSkills.empty());
    const auto skill = BuffData::GetInstance()->GetDataInfo(selected);
    selectSkill_subUI->object().active(bool(skill));
    // Set before the early return, so the button is hidden as well when there is no skill to
    // teach.
    learnBtn->object().active(isPresident && skill);
    if (!skill) return;
    const int level = ownKnight().GetKnightSkillLevel(selected);
    selectSkill_subUI->Setup(skill, 0, nullptr);
    learnLabel->text(Caption::Get(level < 1 ? "2_lobby_knightSkill_learn" : "2_lobby_knightSkill_upgrade"));
    // With a levelMax of 5 the button works up to level 4. A levelMax of 0 counts as 1, so such a
    // skill can still be learned once.
    learnBtn->enable(level < std::max(skill->levelMax, 1));
    // Follows enable(), because showPrice asks whether the button is enabled.
    showPrice(priceOfStep(*skill));
}

void KnightSkillPanel::LearnSkill() {
    const auto skill = BuffData::GetInstance()->GetDataInfo(selected);
    // Only the wording differs; learning and upgrading send the same call.
    const std::string word = ownKnight().IsLearnedKnightSkill(selected) ? "upgrade" : "learn";
    change(Caption::Get("2_lobby_knightSkill_title_" + word),
           Caption::Get("2_lobby_knightSkill_msg_" + word, skill->GetName()), priceOfStep(*skill),
           {[id = selected](const auto& reply) { return ServerAPI::ChangeKnightSkill(0, id, reply); }});
}

void KnightSkillPanel::ForgetAllSkill() {
    constexpr int kAll = -1;
    // One call with kAll resets everything, so the price is fixed and does not depend on how many
    // skills were learned. The final true makes the list start over.
    change(Caption::Get("2_lobby_guildSkill_title_forgetAll"), Caption::Get("2_lobby_guildSkill_msg_forgetAll"),
           priceOf(ConfigIntData::GetInstance()->GetConfig("knight_skill_forgetRefine")),
           {[](const auto& reply) { return ServerAPI::ChangeKnightSkill(1, kAll, reply); }}, true);
}
