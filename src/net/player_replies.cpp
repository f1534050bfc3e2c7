/*
 * Defines the records for the replies in the header. LogResult is a template, so each type of
 * entry needs a specialization of its own here.
 */
#include "net/player_replies.h"

DEFINE_RECORD(APIData::UpdateTeamResult)
DEFINE_RECORD(APIData::WebviewContentResult)
DEFINE_RECORD(APIData::GetExpeditionResult)
DEFINE_RECORD(APIData::StartExpeditionResult)
DEFINE_RECORD(APIData::SettleExpeditionResult)
DEFINE_RECORD(APIData::GetCastleResult)
DEFINE_RECORD(APIData::EditCastleResult)
DEFINE_RECORD(APIData::GachaResult)

template <>
DEFINE_RECORD(APIData::LogResult<Log_Gacha>)

template <>
DEFINE_RECORD(APIData::LogResult<Log_Stuff>)
