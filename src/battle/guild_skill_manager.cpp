/*
 * Keeps one pool of points for the player's own skills and a cooldown for each skill cast.
 * InitAbility works out the pool from the profile and fills it; after that CastSkill spends from
 * it and UpdateTurn restores it. The points are static, the cooldowns belong to the one instance,
 * and so the static methods go through GetInstance.
 */
#include "battle/guild_skill_manager.h"

#include <algorithm>

#include "battle/turn_base_battle_controller.h"
#include "engine/base/instance.h"
#include "net/player_data.h"

int GuildSkillManager::MaxSP = 1280, GuildSkillManager::SP = 1024;

namespace {
const ResetStep reset([] { GuildSkillManager::MaxSP = 1280, GuildSkillManager::SP = 1024; });

const Shared<UserInfo>& profile() { return TurnBaseBattleController::Instance->myPlayerData->profile; }

// Flag 0 gives the skills to pick, flag 1 the passive ones, whose numbers InitAbility and
// UpdateTurn add up. Without a profile the list is empty.
List<Shared<SkillData::Information>> learned(int passiveFlag) {
    List<Shared<SkillData::Information>> skills;
    if (!profile()) return skills;
    for (const int id : profile()->guildSkills)
        if (const auto skill = SkillData::GetInstance()->GetDataInfo(id); skill->passiveFlag == passiveFlag)
            skills.add(skill);
    return skills;
}
}  // namespace

GuildSkillManager* GuildSkillManager::GetInstance() { return instanceOf<GuildSkillManager>(); }

List<GuildSkillManager::Skill> GuildSkillManager::GetSkill() { return learned(0); }

void GuildSkillManager::InitAbility() {
    MaxSP = 50;
    if (profile()) {
        int vip = 0;
        float unused = 0;
        profile()->GetVIPParam(VIPCurveData::TYPE::GuildSkillSPExtraAdd, vip, unused);
        // A negative bonus counts as 0. Level 30 with a bonus of 10 makes 50 + 40 = 90, before the
        // passive skills.
        MaxSP += profile()->GetLevel() + std::max(vip, 0);
    }
    for (const Skill& skill : learned(1)) MaxSP += skill->spAdditive;
    SP = MaxSP;
    GetInstance()->ColdDownTimes = {};
}

void GuildSkillManager::UpdateTurn() {
    for (auto [id, turns] : ColdDownTimes) turns = std::max(turns - 1, 0);
    // For a passive skill mpCost is a gain each turn, not a price.
    for (const Skill& skill : learned(1)) SP += skill->mpCost;
    SP = std::min(SP, MaxSP);
}

bool GuildSkillManager::CastSkill(const Skill& sdo, Ref<BattleUnitData>) {
    GuildSkillManager& manager = *GetInstance();
    if (manager.GetColdDownTime(sdo->id) != 0 || SP < sdo->mpCost) return false;
    SP = std::max(SP - sdo->mpCost, 0);
    manager.ColdDownTimes.set(sdo->id, sdo->cd);
    return true;
}
