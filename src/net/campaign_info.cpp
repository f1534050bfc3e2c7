/*
 * Registers the campaign records, finds the campaign of an area and turns plain columns into the
 * objects that screens use. The view time and both banners are built on first use and then kept,
 * so the record must be completely read before they are asked for.
 */
#include "net/campaign_info.h"

#include "core/language_loader.h"
#include "core/time_period.h"
#include "masterdata/banner_info.h"
#include "masterdata/gift_contents.h"
#include "net/campaign_key.h"

DEFINE_RECORD(CampaignInfo::Casino)
DEFINE_RECORD(CampaignInfo::Difficulty)
DEFINE_RECORD(CampaignInfo::ComboCombat)
DEFINE_RECORD(CampaignInfo)

Text campaignKeyOf(const Map<Text, Shared<CampaignInfo>>& campaigns, int areaID) {
    // If several campaigns share an area, the first in the map's order wins.
    for (const auto& [key, campaign] : campaigns)
        if (campaign->areaID == areaID) return key;
    return "";
}

Shared<TimePeriod> CampaignInfo::viewTime() const {
    // Starts with the event but has its own end, and passes no weekdays or hours.
    if (!viewTime_) viewTime_ = New<TimePeriod>(dateBegin, viewDateEnd, nullptr, -1, -1, 0);
    return viewTime_;
}

Shared<BannerInfo> CampaignInfo::lobbyBanner() const {
    if (!lobbyBanner_)
        lobbyBanner_ = New<BannerInfo>(lobbyBannerBundle, lobbyBannerAsset, lobbyBannerIsTexture, lobbyBannerURL);
    return lobbyBanner_;
}

Shared<BannerInfo> CampaignInfo::banner() const {
    if (!banner_) banner_ = New<BannerInfo>(bannerBundle, bannerAsset, bannerIsTexture, bannerURL);
    return banner_;
}

std::string CampaignInfo::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }

std::string CampaignInfo::GetType(int t) {
    // Numbers outside the enum are accepted too: 22, for example, falls to the default and gives
    // an empty text.
    switch (Type(t)) {
        case Type::NORMAL: return "normal";
        case Type::CASTLE: return "castle";
        case Type::PLAYER_CPU: return "playercpu";
        case Type::PLAYER_3v3: return "player3v3";
        case Type::WORLD_BOSS: return "worldboss";
        case Type::RAID_BOSS: return "raidboss";
        case Type::CASINO: return "casino";
        case Type::MINIGAME: return "minigame";
        default: return "";
    }
}
