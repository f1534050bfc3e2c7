#pragma once
#include "masterdata/ability_status.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_data.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"

// An owned character or memory card.
struct Card : Asset {
    struct QualifyKey {
        static constexpr const char* awaken = "awaken";
        static constexpr const char* awaken_sp = "awaken_sp";
    };

    RECORD(Card, Asset)
    FIELD(int, experience) = 0;
    FIELD(int, cardType) = 0;  // a CardData::Type
    FIELD(Map<Text, bool>, extraQualify);

    Card() = default;
    Card(Text assetID, int id, int rare, int limit, int exp, int cardType);
    Shared<Asset> Clone() const override { return New<Card>(*this); }

    // The card's own row is looked up when none is given.
    int GetLevel(Shared<CardData::Information> info = nullptr) const;
    // To the highest experience that still belongs to the level.
    void SetLevel(int lv, Shared<CardData::Information> info = nullptr);
    int GetCost(Shared<CardData::Information> info = nullptr) const;
    bool HasExtraQualify(std::string_view key) const { return extraQualify.get(key); }
    // The row of the skin that the card wears, or its own.
    Shared<CardData::Information> GetSkinInfo() const;

    // What the card wears. `equips` has an entry for each piece, `equips_info` one for each kind: they are not
    // parallel.
    void GetEquipList(bool isShowIsntEquip, List<Shared<Asset>>& equips,
                      List<Shared<EquipmentData::Information>>& equips_info) const;
    // The builds of which enough pieces are worn, or are among `equips`.
    List<int> GetActiveBuilds(bool isShowIsntEquip) const;
    List<int> GetActiveBuilds(bool isShowIsntEquip, const List<Shared<Asset>>& equips) const;
    // The models of the weapon; empty without one.
    void GetWeapon(const Shared<BattleMapData::Information>& map, Text& bundleN_main, Text& assetN_main,
                   Text& bundleN_sub, Text& assetN_sub) const;

    // The stats that an attribute adds. A stat without a configured rate holds -1.
    AbilityStatus::ForDouble GetAttributeExtraAbility(std::string_view attributeKey) const;
    AbilityStatus::ForDouble GetAllAttributeExtraAbility() const;
};

// Part of the user data that nothing shows.
struct CardDisplay {
    RECORD(CardDisplay)
    FIELD(Text, type);
    FIELD(int, id) = 0;
};
