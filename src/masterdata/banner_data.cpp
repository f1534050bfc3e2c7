/*
 * Keeps the table of banners and picks those to show at the moment. GetActiveList does the
 * filtering: it tests type, period, required quests, player level and language for each row. The
 * period goes by the server's clock and the level by the profile in ClientData, so its answer can
 * change between two calls although the table stays the same.
 */
#include "masterdata/banner_data.h"

#include "core/client_config.h"
#include "core/time_period.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/user_info.h"

DEFINE_RECORD(BannerInformation)

BannerData* BannerData::GetInstance() { return instanceOf<BannerData>(); }
void BannerData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<BannerData::Information> BannerData::GetInfo(Type type, int id) const { return byTypeAndId.find(type, id); }

List<Shared<BannerData::Information>> BannerData::GetActiveList(Type type) const {
    const int language = ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language);
    // A missing language list admits everyone; one that is present has to contain the language set
    // in the client's configuration.
    return rows.where([&](const Information& banner) {
        return banner.type == type && banner.IsInTime() && BattleMapData::IsPreBattleeAllPassed(banner.preBattle) &&
               banner.IsValidAccountLv() &&
               (banner.allowedLangIds == nullptr || banner.allowedLangIds.contains(language));
    });
}

bool BannerData::Information::IsInTime() const { return time()->IsInTime(ServerClock::serverTime(), false); }

// accountLevel_down decides alone when it is above 0: with down 10 and up 20, level 10 sees the
// banner and level 15 does not. Without a profile the player counts as level 1.
bool BannerData::Information::IsValidAccountLv() const {
    if (accountLevel_down <= 0 && accountLevel_up <= 0) return true;
    const auto& player = ClientData::instance->myProfile;
    const int level = player ? player->GetLevel() : 1;
    return accountLevel_down > 0 ? level <= accountLevel_down : level >= accountLevel_up;
}
