#pragma once
#include "engine/base/empty.h"
#include "masterdata/ability_status.h"
#include "net/api_data.h"
#include "net/user_info.h"

struct Card;
struct Item;
struct KnightInfo;
struct PlayerData;

// What one unit was told to do in one turn.
struct BattleReplayLogCommand {
    RECORD(BattleReplayLogCommand)
    FIELD(int, NextSkillID) = -1;
    FIELD(int, NextTarget) = -1;  // the place in the battle's unit list, which is sorted anew all the time; -1: none

    BattleReplayLogCommand() = default;
    BattleReplayLogCommand(int skill, int target) : NextSkillID(skill), NextTarget(target) {}
};

// The part of the player's profile that a battle depends on.
struct BattleReplayLogUserInfo {
    RECORD(BattleReplayLogUserInfo)
    FIELD(Text, UID);
    FIELD(Text, name);
    FIELD(Gender, gender) = Gender::FEMALE;
    FIELD(int, hairID) = 0;
    FIELD(int, faceID) = 0;
    FIELD(int, experience) = 0;
    FIELD(Shared<AbilityStatus::ForInt>, libraryAbility);
    FIELD(List<int>, guildSkills) = kEmpty;
    FIELD(Map<Text, int>, attribute) = kEmpty;

    void SetUserInfo(const UserInfo& userInfo);
};

// Everything that is needed to fight a battle again: the seed, both sides and each turn's commands.
struct BattleReplayLog {
    using Commands = Map<Text, Shared<BattleReplayLogCommand>>;  // by asset id of the unit
    static Commands noCommands() { return kEmpty; }
    static constexpr std::string_view GUILD_SKILL = "UIBattleGuildSkill";  // the key of the player's own skill

    RECORD(BattleReplayLog)
    FIELD(int, randomSeed) = 0;
    FIELD(List<Commands>, commands) = kEmpty;  // the first is turn 1
    FIELD(Shared<BattleReplayLogUserInfo>, userInfo) = New<BattleReplayLogUserInfo>();
    FIELD(Shared<KnightInfo>, userKnightInfo);
    FIELD(Shared<PlayerData>, enemyData);
    FIELD(Shared<PlayerData>, supportData);
    FIELD(bool, isOverwriteRes) = false;
    FIELD(Shared<APIData::OverwriteMapResult>, overwriteRes);

    BattleReplayLog();
};

// What one unit had left.
struct RestPointLog {
    RECORD(RestPointLog)
    FIELD(int, id) = 0;
    FIELD(int, team) = 0;
    FIELD(int, hp) = 0;
    FIELD(int, maxHP) = 0;
    FIELD(Text, assetID);
    FIELD(int, wave) = 0;
    FIELD(int, battle) = 0;

    RestPointLog() = default;
    RestPointLog(int id, int team, int hp, int maxHP, Text assetID, int wave, int battle)
        : id(id), team(team), hp(hp), maxHP(maxHP), assetID(std::move(assetID)), wave(wave), battle(battle) {}
};

// A stored battle, as the server hands it out to be checked.
struct BattleLog {
    RECORD(BattleLog)
    FIELD(Text, UID);
    FIELD(Text, type);
    FIELD(int, areaID) = 0;
    FIELD(int, questID) = 0;
    FIELD(int, teamID) = 0;
    FIELD(Text, targetUID);
    FIELD(List<Text>, member);
    FIELD(List<Text>, memoryCard);
    FIELD(List<Shared<Card>>, card);
    FIELD(List<Shared<Item>>, item);
    FIELD(List<Shared<Asset>>, asset);
    FIELD(int, battleTime) = 0;
    FIELD(Text, battleReplayLog);  // packed, like the next
    FIELD(Text, battleLog);
    FIELD(int, result) = 0;
    FIELD(List<Shared<RestPointLog>>, restPointLog);
    FIELD(DateTime, createdAt);
};
