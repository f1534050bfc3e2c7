#pragma once
#include "core/time_columns.h"
#include "masterdata/gift_contents.h"
#include "net/play_log_limit.h"

// The hint lines of the draw buttons.
struct GachaHint {
    RECORD(GachaHint)
    FIELD(List<Text>, single);
    FIELD(List<Text>, combo);
    FIELD(List<Text>, extra);
};

// A gacha banner.
struct GachaInfo : TimeColumns {
    // Which draws are offered.
    enum class ComboType { OnlyTen = -10, OnlyOne = -1, One = 1, Ten = 10 };

    RECORD(GachaInfo)
    FIELD(int, id) = 0;
    FIELD(Map<Text, Text>, name);
    FIELD(Map<Text, Text>, info);
    FIELD(int, order) = 0;
    FIELD(List<int>, pickUp);
    COLUMNS(TimeColumns)
    FIELD(int, consumeID) = 0;
    FIELD(int, consumeAmount) = 0;
    FIELD(Text, productID);  // bought with real money; empty otherwise
    FIELD(int, cashierID) = 0;
    FIELD(bool, canDaily) = false;
    FIELD(int, replaceConsumeID) = 0;
    FIELD(int, replaceConsumeAmount) = 0;
    FIELD(bool, showGachaDetail) = false;
    FIELD(bool, canRetry) = false;
    FIELD(Shared<PlayLogLimit>, playForFreeOne);
    FIELD(Shared<PlayLogLimit>, playForFreeCombo);
    FIELD(Shared<PlayLogLimit>, playForGachaLimit);
    FIELD(Text, stepKey);  // the same for all banners of a series
    FIELD(int, combo) = 0;
    FIELD(int, shopID) = 0;
    FIELD(ComboType, campaignV1_comboType) = ComboType(0);
    FIELD(Shared<GiftContents>, campaignV1_content);
    FIELD(Text, smallImgURL);
    FIELD(Text, prefabBundle);
    FIELD(Text, prefabAsset);
    FIELD(Text, goURL);
    FIELD(Text, duplicateGethint);
    PROPERTY(Text, gachaAnimBundle, &Self::gachaAnimBundle, &Self::setGachaAnimBundle)
    PROPERTY(Text, gachaAnimAsset, &Self::gachaAnimAsset, &Self::setGachaAnimAsset)
    FIELD(Shared<GachaHint>, hint_fixed);
    FIELD(Shared<GachaHint>, hint_dynamic);

    ComboType comboType() const { return ComboType(combo); }
    // The animation of the draw; the build's own one unless the banner names another.
    Text gachaAnimBundle() const;
    Text gachaAnimAsset() const;
    bool hasOwnAnimation() const { return !gachaAnimAsset_.empty(); }
    void setGachaAnimBundle(Text name) { gachaAnimBundle_ = std::move(name); }
    void setGachaAnimAsset(Text name) { gachaAnimAsset_ = std::move(name); }
    std::string GetName() const;
    std::string GetInfo() const;
    bool CanUse() const { return !playForGachaLimit || playForGachaLimit->CanUse(-1); }
    bool IsCashierGacha() const { return !productID.empty(); }
    std::string GetCurreny() const;
    float GetPrice() const;  // -1 without a price in this edition, -2 without any

private:
    Text gachaAnimBundle_, gachaAnimAsset_;
};

// A prize in a published list of chances.
struct GachaRateInfo : GiftSlot {
    RECORD(GachaRateInfo)
    FIELD(int, gachaID) = 0;
    COLUMNS(GiftSlot)
    FIELD(double, probability) = 0;
};
