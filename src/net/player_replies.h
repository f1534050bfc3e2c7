/*
 * Replies about teams, web pages, logs, expeditions, castles and draws, each adding its fields to
 * APIData::Response. The base named in RECORD is what the sieve for odd replies knows them by.
 * There a field that cannot be read fails the whole reply, while a bad entry in a list of records
 * is only dropped.
 */
#pragma once
#include "net/api_data.h"
#include "net/battle_result.h"
#include "net/castle.h"
#include "net/expedition.h"
#include "net/history_log.h"
#include "net/team.h"

struct APIData::UpdateTeamResult : APIData::Response {
    RECORD(UpdateTeamResult, Response)
    FIELD(Shared<Team>, team);  // as the server stored it
};

struct APIData::WebviewContentResult : APIData::Response {
    RECORD(WebviewContentResult, Response)
    FIELD(Text, webcontent);  // for OshiraseData
};

// A page of Log_Gacha or Log_Stuff.
template <class T>
struct APIData::LogResult : APIData::Response {
    RECORD(LogResult, Response)
    FIELD(List<Shared<T>>, list);
};

struct APIData::GetExpeditionResult : APIData::Response {
    RECORD(GetExpeditionResult, Response)
    FIELD(List<Shared<Expedition>>, list);
};

struct APIData::StartExpeditionResult : APIData::Response {
    RECORD(StartExpeditionResult, Response)
    FIELD(Shared<Expedition>, expedition);
};

// The rewards of an expedition come in the same form as those of a battle.
struct APIData::SettleExpeditionResult : APIData::Response {
    RECORD(SettleExpeditionResult, Response)
    FIELD(Shared<BattleResult>, finalRewards);
    FIELD(bool, hasGossip) = false;
};

// The field holds a list in spite of its name, here and in EditCastleResult.
struct APIData::GetCastleResult : APIData::Response {
    RECORD(GetCastleResult, Response)
    FIELD(List<Shared<Castle>>, castle);
};

struct APIData::EditCastleResult : APIData::Response {
    RECORD(EditCastleResult, Response)
    FIELD(List<Shared<Castle>>, castle);
};

// As a list of numbers, cardList keeps its length in the sieve: an entry that cannot be read is
// emptied, not removed.
struct APIData::GachaResult : APIData::Response {
    RECORD(GachaResult, Response)
    FIELD(List<int>, cardList);  // rewards that came from these are shown as the card
};
