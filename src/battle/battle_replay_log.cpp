/*
 * Defines the battle records and fills their profile part from the player's data; a new log starts
 * with an empty KnightInfo, whose full type the header leaves to this place.
 */
#include "battle/battle_replay_log.h"

#include "net/battle_replies.h"
#include "net/card.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/player_data.h"

DEFINE_RECORD(BattleReplayLogCommand)
DEFINE_RECORD(BattleReplayLogUserInfo)
DEFINE_RECORD(BattleReplayLog)
DEFINE_RECORD(RestPointLog)
DEFINE_RECORD(BattleLog)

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
    // A player without this ability gets null, which also clears what an earlier call left.
    libraryAbility = userInfo.libraryAbility ? New<AbilityStatus::ForInt>(*userInfo.libraryAbility) : nullptr;
}
