/*
 * Tells when another player's support card was last used for a timing and how long it still has to
 * rest, by the server's clock.
 */
#include "net/player_data.h"

#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/castle.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/ranking.h"
#include "net/server_clock.h"
#include "net/team.h"

DEFINE_RECORD(PlayerData)

int64_t PlayerData::GetLastUseTime(SupportTime timing) const {
    const DateTime* used = lastupdate.find(toText(timing));
    return used ? used->ticks() : 0;
}

TimeSpan PlayerData::restOf(SupportTime timing) const {
    const std::string key = toText(timing);
    const DateTime* used = lastupdate.find(key);
    // A card not used yet has no wait, so IsCDing is false.
    if (!used) return {};
    // The key speaks of seconds, the value counts minutes.
    const int minutes = ConfigIntData::GetInstance()->GetConfig("5_" + key + "_supportCDsec");
    // With -1 a card that was used once stays blocked.
    if (minutes == -1) return kForEver;
    // Used at 12:00 with 30 minutes to wait, it has 20 left at 12:10; from 12:30 on the result is
    // zero, not negative.
    return std::max(*used + TimeSpan::ofMinutes(minutes) - ServerClock::serverTime(), TimeSpan());
}
