// The records without behaviour of their own.
#include "core/time_period.h"
#include "net/battle_enemy_data.h"
#include "net/chat_log.h"
#include "net/history_log.h"
#include "net/login_bonus.h"
#include "net/notify.h"

// The header of LoginBonus only declares TimePeriod, so its full type is included above for the
// definitions here.
DEFINE_RECORD(BattleEnemyData)
DEFINE_RECORD(ChatLog)
DEFINE_RECORD(Log_Gacha)
DEFINE_RECORD(Log_Stuff)
DEFINE_RECORD(LoginBonus)
DEFINE_RECORD(LoginBonusObject)
DEFINE_RECORD(Notify)
