#include "battle/battle_replay_log.h"

#include "net/card.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/battle_replies.h"
#include "net/player_data.h"


BattleReplayLog::BattleReplayLog() : userKnightInfo(New<KnightInfo>()) {}

void BattleReplayLogUserInfo::SetUserInfo(const UserInfo& userInfo) {
    UID = userInfo.UID;
    name = userInfo.name;
    gender = userInfo.gender;
    hairID = userInfo.hairID;
    faceID = userInfo.faceID;
    experience = userInfo.experience;
    // Copies: the player's own may change before the log is sent.
    guildSkills = userInfo.guildSkills.copy();
    libraryAbility = userInfo.libraryAbility ? New<AbilityStatus::ForInt>(*userInfo.libraryAbility) : nullptr;
}
