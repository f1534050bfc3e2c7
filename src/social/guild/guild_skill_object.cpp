/*
 * Fills the row of one guild skill and keeps its cool-down up to date. Setup draws the lasting
 * parts once and ends with showCoolDown, which onFrame then repeats with the time left from
 * GuildSkillManager.
 */
#include "social/guild/guild_skill_object.h"

#include "battle/battle_unit_data.h"
#include "battle/guild_skill_manager.h"
#include "core/caption.h"
#include "engine/text/format.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/player_data.h"

DEFINE_COMPONENT(GuildSkillObject)

// As the guild master would cast it at its first level.
static std::string describe(const SkillData::Information& skill) {
    const auto profile = ClientData::instance->myProfile;
    // Without a profile or a master's card the text is made without a caster. Otherwise a battle
    // unit is built from the card just to work out its atk and mag.
    const auto card = profile ? profile->GetGuildMasterCardInfo() : nullptr;
    if (!card) return skill.GetInfo();
    const BattleUnitData master(nullptr, New<BattleMapData::Information::PointData>(), card, New<PlayerData>(),
                                profile->GetGuildMasterCardData(), 0);
    return skill.GetInfo(master.atk, master.mag, 1, 0, 0);
}

void GuildSkillObject::Setup(Skill skillInfo, int index, ClickCB clickCB) {
    // The parameters hide the slot skillInfo and the member clickCB, hence the this-> below. After
    // the move only skill holds the data.
    skill = std::move(skillInfo);
    this->clickCB = std::move(clickCB);
    skill->GetSprite(Ref<UISprite>(skillIcon));
    skillName->text(skill->GetName());
    this->skillInfo->text(describe(*skill));
    learnPoint->text(skill->learnPoint);
    const auto profile = ClientData::instance->myProfile;
    const bool isLearned = profile && profile->IsLearnedGuildSkill(skill->id);
    learnNotYetHint->active(!isLearned);
    learnedHint->active(isLearned);
    SP = skill->mpCost;
    SPLabel->text(SP);
    if (battleUse)
        battleUse->text(skill->IsPassive() ? Caption::Get("2_lobby_guildSkill_always")
                                           : Caption::Get("2_lobby_guildSkill_battleUse", SP, skill->cd));
    showCoolDown();
    // The padded index keeps the rows in the order of the list: index 3 and id 120 give
    // "0003_120".
    SetupUID(format("{0:0000}_{1}", index, skill->id));
}

void GuildSkillObject::ClickThis() {
    clickCB(this);
    UpdateSelectState(true);
}

void GuildSkillObject::showCoolDown() {
    // Frames can come before Setup, and a row may lack the cool-down sprite.
    if (!skill || !CDSprite) return;
    const int left = GuildSkillManager::GetInstance()->GetColdDownTime(skill->id);
    // With 2 turns left of 5 the cover is 0.4. A skill without a cool-down gets 0 and is not
    // divided by.
    CDSprite->fillAmount(skill->cd > 0 ? float(left) / float(skill->cd) : 0);
    CDLabel->text(left <= 0 ? "" : Caption::Get("2_lobby_guildSkill_object_turn", left));
}
