#pragma once
#include "masterdata/serial_data_info.h"

// The keys of an asset's attributes.
struct AttributeKey {
    struct Equip {
        static constexpr const char* enhance = "enhance";
        static constexpr const char* enhanceBonus = "enhanceBonus";
        static constexpr const char* buildID = "buildID";
        static constexpr const char* buildID_suffix = "buildID_suffix";
        // {0} is the number of the customisation slot.
        static constexpr const char* customize_curveIndex = "customize_curveIndex_{0}";
        static constexpr const char* customize_grade = "customize_grade_{0}";
    };
    struct Card {
        static constexpr const char* kizuna = "kizuna";
        static constexpr const char* gossip = "gossip";
        static constexpr const char* weaponSlot = "weaponslot@";  // a reference; the slot's number follows
        static constexpr const char* memoryStory = "memoryStory";
        static constexpr const char* skin = "skin";
    };
    struct Account {
        static constexpr const char* cardLvSum = "cardLevelSummary";
        static constexpr const char* cardSize = "cardsize";
        static constexpr const char* titleSize = "titlesize";
        static constexpr const char* friend_ = "friend";
        static constexpr const char* pvpHighestRank = "pvpHighestRank";
        static constexpr const char* totalCashier = "totalCashier";
        static constexpr const char* expandAssetTimes = "expandAssetTimes";
    };
};

// An owned thing with an identity of its own: a piece of equipment, a card, a player's profile.
struct Asset {
    RECORD(Asset)
    FIELD(Text, assetID);
    FIELD(int, id) = 0;  // what it is; the range of the id tells the kind
    FIELD(Map<Text, int>, attribute);
    FIELD(Map<Text, Text>, reference);
    FIELD(Text, bindingAssetID);  // the card that wears it
    FIELD(bool, isLocked) = false;
    FIELD(int, rare) = 0;
    FIELD(int, limit) = 0;

    virtual ~Asset() = default;
    // A copy of the whole record that shares the dictionaries.
    virtual Shared<Asset> Clone() const { return New<Asset>(*this); }

    int GetAttribute(std::string_view key) const { return attribute.get(key); }
    bool IsAttributeExists(std::string_view key) const { return attribute.contains(key); }
    // The references whose key holds the text anywhere.
    List<Text> GetReferenceListByKey(std::string_view refKeyPrefix) const;
    SerialDataInfo::Type GetAssetType() const;
    bool CanSell() const { return !isLocked; }
    static List<Text> GetAssets(const List<Shared<Asset>>& assets);  // their ids

private:
    mutable SerialDataInfo::Type type_ = SerialDataInfo::Type::UNKNOWN;
};

// One entry of a lock request.
struct AssetLocker {
    RECORD(AssetLocker)
    FIELD(Text, assetID);
    FIELD(bool, isLocked) = false;

    AssetLocker() = default;
    AssetLocker(Text assetID, bool lock) : assetID(std::move(assetID)), isLocked(lock) {}
};
