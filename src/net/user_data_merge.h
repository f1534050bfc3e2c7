#pragma once
#include "masterdata/quest_progress.h"
#include "net/api_data.h"

struct Expedition;

// Puts everything that a reply carries into ClientData.
void mergeUserData(const APIData::UserDataResponse& reply);

// The same for what some endpoints bring in records of their own.
void mergeExpeditions(const APIData::UserDataResponse& reply, const List<Shared<Expedition>>& list);
void mergeProgress(const APIData::UserDataResponse& reply, const QuestProgress& progress);
