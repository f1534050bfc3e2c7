/*
 * Registers the records of the battle replies and of ServerAPI's MopupInfomationPassData.
 */
#include "net/battle_replies.h"

#include "net/server_api.h"

DEFINE_RECORD(APIData::AreaListAndProgress)
DEFINE_RECORD(APIData::EnterBattleResult)
DEFINE_RECORD(APIData::ExitBattleResult)
DEFINE_RECORD(APIData::OverwriteMapResult)
DEFINE_RECORD(ServerAPI::MopupInfomationPassData)
