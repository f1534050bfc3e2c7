/*
 * Works out what a shop's tab shows: its type, banner, name in the player's language, and limit
 * with benefits.
 */
#include "net/shop_info.h"

#include "core/language_loader.h"
#include "engine/text/number.h"
#include "masterdata/banner_info.h"
#include "masterdata/gift_contents.h"
#include "net/benefit.h"
#include "net/client_data.h"

DEFINE_RECORD(ShopInfo)
DEFINE_RECORD(GoodsInfo)

std::string ShopInfo::type() const { return "tab_" + toText(category); }

Shared<BannerInfo> ShopInfo::banner() const {
    // Built at the first call and then kept: later changes to the banner's fields do not show.
    if (!banner_) banner_ = New<BannerInfo>(bannerBundle, bannerAsset, bannerIsTexture, bannerURL);
    return banner_;
}

std::string ShopInfo::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }

int ShopInfo::GetPlayLogLimit() const {
    double rate = 0;
    int value = 0;
    bool hasChanged = false;
    // Only benefits for this shop's "free_times" are asked for; the record's own `playLogLimit`
    // stays unchanged.
    const auto benefits = ClientData::instance->GetBenefit("free_times", "shop", shopID, -1);
    return Benefit::CalculateValue(playLogLimit, benefits, rate, value, hasChanged);
}

std::string GoodsInfo::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }
