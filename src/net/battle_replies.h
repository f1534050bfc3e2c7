#pragma once
#include "masterdata/battle_map_data.h"
#include "net/api_data.h"
#include "net/battle_result.h"
#include "net/server_callbacks.h"

// What the battle, campaign and arena endpoints answer.

struct APIData::AreaListAndProgress : Response {
    RECORD(AreaListAndProgress, Response)
    FIELD(List<int>, openArea);
    FIELD(Map<Text, Map<Text, List<int>>>, progress);
};

struct APIData::EnterBattleResult : Response {
    RECORD(EnterBattleResult, Response)
    FIELD(int, randomSeed) = 0;
    FIELD(Shared<BattleResult>, rewards);  // of task endpoints only
};

struct APIData::ExitBattleResult : Response {
    RECORD(ExitBattleResult, Response)
    FIELD(Shared<BattleResult>, finalRewards);
    FIELD(List<Text>, updateList);  // collections of the user data that changed
};

// A map that takes the place of one area's quests for a battle.
struct APIData::OverwriteMapResult : Response {
    RECORD(OverwriteMapResult, Response)
    FIELD(int, areaID) = 0;
    FIELD(int, questID) = -1;
    FIELD(Text, markMapName);
    FIELD(Text, mapData);  // the quests, like a map file
};

struct ServerCallbacks::MopupInfomation {
    Shared<BattleMapData::Information> questInfo;
    int counter = 0;
};

struct ServerCallbacks::MopupInfomationPassData {
    RECORD(MopupInfomationPassData)
    FIELD(int, areaID) = 0;
    FIELD(int, questID) = 0;
    FIELD(int, counter) = 0;
};
