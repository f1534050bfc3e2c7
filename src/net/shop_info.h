#pragma once
#include "net/play_log_limit.h"

class TimePeriod;
struct BannerInfo;
struct GiftContents;

// A tab of the shop.
struct ShopInfo : PlayLogLimit {
    RECORD(ShopInfo, PlayLogLimit)
    FIELD(int, shopID) = 0;
    FIELD(Map<Text, Text>, name);
    FIELD(int, order) = 0;
    FIELD(int, category) = 0;
    FIELD(int, currency) = 0;  // an item; 0 for none
    FIELD(EndTimeType, showTimeHintType) = EndTimeType::None;
    FIELD(Text, dateBegin);
    FIELD(Text, dateEnd);
    FIELD(List<int>, weekdays);
    FIELD(int, hourBegin) = 0;
    FIELD(int, hourEnd) = 24;
    FIELD(Text, bannerBundle);
    FIELD(Text, bannerAsset);
    FIELD(bool, bannerIsTexture) = false;
    FIELD(Text, bannerURL);

    std::string type() const;
    Shared<TimePeriod> time() const;
    Shared<BannerInfo> banner() const;
    std::string GetName() const;
    int GetPlayLogLimit() const override;  // with the player's benefits

private:
    mutable Shared<TimePeriod> time_;
    mutable Shared<BannerInfo> banner_;
};

// Goods of a shop.
struct GoodsInfo : PlayLogLimit {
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
    FIELD(Text, dateBegin);
    FIELD(Text, dateEnd);
    FIELD(List<int>, weekdays);
    FIELD(int, hourBegin) = 0;
    FIELD(int, hourEnd) = 24;
    FIELD(int, restLimit) = 0;  // purchases left

    Shared<TimePeriod> time() const;
    std::string GetInfo() const;
    bool HasLimit() const { return limit > 0; }

private:
    mutable Shared<TimePeriod> time_;
};
