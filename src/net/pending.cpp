// Weak stand-ins for functions that other parts of the program are about to define; theirs win as soon as they exist.
// This file goes away with the last of them.
#include "battle/battle_replay_log.h"
#include "engine/base/reset.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/equipment_data.h"
#include "masterdata/refine_data.h"
#include "net/battle_result.h"
#include "net/castle.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/history_log.h"
#include "net/knight_info.h"
#include "net/notify.h"
#include "net/stuff.h"
#include "net/team.h"
#include "net/use_item_cache.h"
#include "net/user_info.h"

#define WEAK __attribute__((weak))
#define PENDING_RECORD(T)                                             \
    WEAK const RecordInfo& T::recordInfo() {                          \
        static const RecordInfo none(#T, nullptr, 0, nullptr, 0, {}); \
        return none;                                                  \
    }

PENDING_RECORD(AssetLocker)
PENDING_RECORD(BattleReplayLog)
PENDING_RECORD(BattleResult)
PENDING_RECORD(Castle)
PENDING_RECORD(BuildData::Information)
PENDING_RECORD(CardData::Information)
PENDING_RECORD(EquipmentData::Information)
PENDING_RECORD(EquipTypeData::Information)
PENDING_RECORD(RefineData::Information)
PENDING_RECORD(Expedition)
PENDING_RECORD(KnightInfo::Flag)
PENDING_RECORD(KnightInfo::Recruit)
PENDING_RECORD(Log_Gacha)
PENDING_RECORD(Log_Stuff)
PENDING_RECORD(Notify)
PENDING_RECORD(Stuff)
PENDING_RECORD(Team)
PENDING_RECORD(UserInfo)

WEAK List<Shared<Stuff>> UseItemCache::stuffs;
WEAK Text UseItemCache::assetID;
WEAK int UserInfo::GetLevel() const { return 1; }

static ClientData clientData;
static const ResetStep reset([] { clientData = ClientData(); });
WEAK ClientData* const ClientData::instance = &clientData;
WEAK bool ClientData::HasFlag(std::string_view flag) const { return flags.contains(Text(flag)); }
