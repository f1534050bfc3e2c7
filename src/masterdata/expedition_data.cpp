/*
 * Loads the expeditions and answers questions about a single row: how many gifts count, whether it
 * is open at server time, and how long a step lasts. Gift count and step length can come from
 * ConfigIntData.
 */
#include "masterdata/expedition_data.h"

#include "core/time_period.h"
#include "masterdata/config_data.h"
#include "net/server_clock.h"

DEFINE_RECORD(ExpeditionData::Information)

ExpeditionData* ExpeditionData::GetInstance() { return instanceOf<ExpeditionData>(); }
void ExpeditionData::SetDataInfo(const std::string& json) { rows.load(json); }

// No column fills buildID_suffix, so it keeps its default of 0.
void ExpeditionData::Information::numberedKeys(NumberedKeys& keys) {
    keys.add(&Information::gifts, "id_gift", &GiftSlot::id);
    keys.add(&Information::gifts, "rare_gift", &GiftSlot::rare);
    keys.add(&Information::gifts, "limit_gift", &GiftSlot::limit);
    keys.add(&Information::gifts, "buildID_gift", &GiftSlot::buildID);
    keys.add(&Information::gifts, "amount_gift", &GiftSlot::amount);
}

Shared<ExpeditionData::Information> ExpeditionData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Expedition Information: ", id);
}

int ExpeditionData::Information::giftSize() const {
    // A found setting is kept for later calls; a -1 is not, so the lookup is repeated and 3, the
    // size of gifts, is used meanwhile.
    if (_giftSize == -1) _giftSize = ConfigIntData::GetInstance()->GetConfig("stuffMax_expeditionGifts");
    return _giftSize == -1 ? 3 : _giftSize;
}

bool ExpeditionData::Information::IsInTime() const { return time()->IsInTime(ServerClock::serverTime(), false); }

int ExpeditionData::Information::GetPerSecond() const {
    if (perMinutes > 0) return perMinutes * 60;
    const int minutes = ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_perMinutes");
    // Passes -1 on unscaled, since callers could not recognise -60.
    return minutes == -1 ? -1 : minutes * 60;
}
