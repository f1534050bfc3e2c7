// Campaigns, arenas and draws.
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/gacha_info.h"

namespace {
// Null entries are skipped, and of several campaigns in one area the first in the map's order is
// given.
Shared<CampaignInfo> inArea(const Map<Text, Shared<CampaignInfo>>& campaigns, int areaID) {
    for (const auto& [type, campaign] : campaigns)
        if (campaign && campaign->areaID == areaID) return campaign;
    return nullptr;
}

// The rates are the same records as in the full list, in the same order.
List<Shared<GachaRateInfo>> ratesOf(const List<Shared<GachaRateInfo>>& all, int gachaID) {
    List<Shared<GachaRateInfo>> rates;
    for (const Shared<GachaRateInfo>& rate : all)
        if (rate->gachaID == gachaID) rates.add(rate);
    return rates;
}
}  // namespace

Shared<CampaignInfo> ClientData::GetCampaignInfo(std::string_view type, int id) const {
    // The type picks at most one arena and one world boss; the id must then match as well, and the
    // arena goes first when both do.
    for (const auto& campaign : {GetPVPInfo(type), GetWBInfo(type)})
        if (campaign && campaign->id == id) return campaign;
    return nullptr;
}

Shared<CampaignInfo> ClientData::GetPVPInfoByArea(int areaID) const { return inArea(pvpInfo, areaID); }
Shared<CampaignInfo> ClientData::GetCampaignInfoByArea(int areaID) const { return inArea(campaignInfo, areaID); }

List<Shared<GachaRateInfo>> ClientData::GetGachaInfoByGachaID(int gachaID) const {
    return ratesOf(gachaRateList, gachaID);
}
List<Shared<GachaRateInfo>> ClientData::GetGachaInfoEnsureByGachaID(int gachaID) const {
    return ratesOf(gachaEnsureRateList, gachaID);
}
