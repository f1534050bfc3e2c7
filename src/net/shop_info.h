/*
 * Describes the tabs of the shop and the goods in them as records read by column. Goods name their
 * tab by `shopID`. Both inherit a play log limit and time columns, and start with an `hourEnd` of
 * 24.
 */
#pragma once
#include "core/time_columns.h"
#include "net/play_log_limit.h"

// Declared only, as the records hold mere pointers to them; whoever looks inside needs the full
// headers.
struct BannerInfo;
struct GiftContents;

// A tab of the shop.
struct ShopInfo : PlayLogLimit, TimeColumns {
    RECORD(ShopInfo, PlayLogLimit)
    FIELD(int, shopID) = 0;
    FIELD(Map<Text, Text>, name);
    FIELD(int, order) = 0;
    FIELD(int, category) = 0;
    FIELD(int, currency) = 0;  // an item; 0 for none
    FIELD(EndTimeType, showTimeHintType) = EndTimeType::None;
    COLUMNS(TimeColumns)
    FIELD(Text, bannerBundle);
    FIELD(Text, bannerAsset);
    FIELD(bool, bannerIsTexture) = false;
    FIELD(Text, bannerURL);

    // `hourEnd` is inherited, so its default has to be set in the constructor's body.
    ShopInfo() { hourEnd = 24; }
    std::string type() const;
    Shared<BannerInfo> banner() const;
    std::string GetName() const;
    int GetPlayLogLimit() const override;  // with the player's benefits

private:
    // Mutable because `banner()` is const and fills it when first asked.
    mutable Shared<BannerInfo> banner_;
};

// Goods of a shop.
struct GoodsInfo : PlayLogLimit, TimeColumns {
    RECORD(GoodsInfo, PlayLogLimit)
    FIELD(int, shopID) = 0;
    FIELD(int, id) = 0;
    FIELD(int, order) = 0;
    FIELD(int, priceID) = 0;
    FIELD(int, price) = 0;
    FIELD(int, limit) = 0;  // purchases in all
    FIELD(List<int>, vipLevel);
    FIELD(int, id_goods) = 0;
    FIELD(int, rare_goods) = 0;
    FIELD(int, limit_goods) = 0;
    FIELD(int, buildID_goods) = 0;
    FIELD(int, buildID_suffix_goods) = 0;
    FIELD(int, amount_goods) = 0;
    FIELD(Shared<GiftContents>, extraGoods);
    FIELD(Map<Text, Text>, info);
    COLUMNS(TimeColumns)
    FIELD(int, restLimit) = 0;  // purchases left

    GoodsInfo() { hourEnd = 24; }
    std::string GetInfo() const;
    // A limit of 0, the default, means that there is none.
    bool HasLimit() const { return limit > 0; }
};
