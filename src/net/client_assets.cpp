// The player's cards and equipment.
#include "cards/chara_profile.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"

using AssetKind = SerialDataInfo::Type;

namespace {
void warnOfType(AssetKind type) { logWarning(format("Din't define type {0}", type)); }

// An asset without a row counts as type 0.
int equipmentType(const Shared<Asset>& asset) {
    const auto info = EquipmentData::GetInstance()->GetDataInfo(asset->id);
    return info ? info->type : 0;
}

// Only a negative value gives way to the default: a configured 0 stays 0.
int configured(const char* key, int otherwise) {
    const int value = ConfigIntData::GetInstance()->GetConfig(key);
    return value < 0 ? otherwise : value;
}
}  // namespace

// A null list means the player's own cards, while an empty one that isn't null is searched as it
// is and gives none.
Shared<Card> ClientData::GetMainCard(List<Shared<Card>> refList) const {
    const auto main = CardData::GetInstance()->GetDataInfoMain();
    if (!main) return nullptr;
    return (refList == nullptr ? myCards : refList).find([&](const Shared<Card>& card) {
        return card->id == main->id;
    });
}

// An empty id gives none quietly; an id that neither cards nor assets hold is logged.
Shared<Asset> ClientData::GetAsset(std::string_view assetID) const {
    if (assetID.empty()) return nullptr;
    if (const auto card = myCards.find([&](const Shared<Card>& c) { return c->assetID == assetID; })) return card;
    if (const auto asset = myAssets.get(assetID)) return asset;
    logWarning(format("Cannot find assetID: {0}", assetID));
    return nullptr;
}

List<Shared<Asset>> ClientData::GetAssets(AssetKind type) const {
    List<Shared<Asset>> found;
    if (type == AssetKind::EQUIPMENT) {
        const auto range = SerialDataInfo::GetDataTypeRange(type);
        for (const auto& [assetID, asset] : myAssets)
            if (range.holds(asset->id)) found.add(asset);
    } else if (type == AssetKind::CARD) {
        for (const Shared<Card>& card : myCards) found.add(card);
    } else {
        warnOfType(type);
    }
    return found;
}

// A list that isn't null is used as given, whatever the type. Without one, cards are narrowed to
// type Unit, so there can be fewer ids than cards in the other overload.
List<Text> ClientData::GetAssets(AssetKind type, const List<Shared<Asset>>& refList) const {
    if (refList != nullptr) return Asset::GetAssets(refList);
    if (type != AssetKind::CARD) return Asset::GetAssets(GetAssets(type));
    List<Text> ids;
    for (const Shared<Card>& card : myCards)
        if (card->cardType == int(CardData::Type::Unit)) ids.add(card->assetID);
    return ids;
}

List<Shared<Asset>> ClientData::GetAssetForSpecifyFilter(const AssetFilter& needFilter) const {
    List<Shared<Asset>> found;
    for (const auto& [assetID, asset] : myAssets)
        if (!needFilter || !needFilter(asset)) found.add(asset);
    return found;
}

void ClientData::GetAssetSize(int& equip, int& isntEquip) const {
    const List<int> isntEquipment = EquipTypeData::GetInstance()->GetNotEquipmentID(true);
    equip = isntEquip = 0;
    // Each asset lands in exactly one count, so the two add up to the map's size.
    for (const auto& [assetID, asset] : myAssets) (isntEquipment.contains(equipmentType(asset)) ? isntEquip : equip)++;
}

List<Shared<Asset>> ClientData::GetEquipListByType(std::string_view specifyDisplayType) const {
    const List<int> isntEquipment = EquipTypeData::GetInstance()->GetNotEquipmentID(true);
    const bool wantsIsnt = specifyDisplayType == "Equip_isntEquipment";
    const List<Shared<Asset>> equipment = GetAssets(AssetKind::EQUIPMENT);
    // Drops the unwanted side: for "Equip_isntEquipment" a listed type gives true != true and
    // stays, otherwise true != false and goes. The list was built anew by GetAssets, so the
    // player's map is untouched.
    equipment.removeIf([&](const Shared<Asset>& a) { return isntEquipment.contains(equipmentType(a)) != wantsIsnt; });
    return equipment;
}

// Ids that the player doesn't hold fall away, and the order is that of the map, not of the target.
List<Shared<Asset>> ClientData::UpdateEquipListBaseOnTarget(const List<Shared<Asset>>& targetList) const {
    Map<Text, bool> wanted;
    for (const Shared<Asset>& target : targetList) wanted.set(target->assetID, true);
    const List<Shared<Asset>> equipment = GetAssets(AssetKind::EQUIPMENT);
    equipment.removeIf([&](const Shared<Asset>& asset) { return !wanted.contains(asset->assetID); });
    return equipment;
}

bool ClientData::HasOtherEquip(int equipmentType) const {
    return GetAssets(AssetKind::EQUIPMENT).any([&](const Shared<Asset>& asset) {
        // The parameter hides the function of the same name, hence the leading colons.
        return asset->bindingAssetID.empty() && ::equipmentType(asset) == equipmentType;
    });
}

// The bond experience is turned into a level first and must reach rareUpKizunaLv; then the quest
// tied to the card must be passed. Without a row for that quest, the bond alone decides.
bool ClientData::CanRareUpCard(const Shared<Card>& card) const {
    const int kizuna = ExpCurveData::GetInstance()->GetLevelByExp(card->GetAttribute(AttributeKey::Card::kizuna),
                                                                  CharaProfile::kizuna_curve());
    if (kizuna < rareUpKizunaLv()) return false;
    const int quest = CharaProfile::rareUpQuest(card->id);
    const auto condition = BattleMapData::GetInstance()->GetDataInfo(card->id, quest);
    return !condition || condition->IsPassedThisQuest();
}

int ClientData::rareUpKizunaLv() { return configured("2_rareUp_condition_kizunaLv", 50); }

int ClientData::cardPerRareProvideGuildPoint() { return configured("2_rareUp_addGuildPoint_perRare", 10); }

int ClientData::GetCardProvideGuildPoint() const {
    const int perRare = cardPerRareProvideGuildPoint();
    int points = 0;
    for (const Shared<Card>& card : myCards) {
        const auto info = CardData::GetInstance()->GetDataInfo(card->id);
        // With 2 in the row and 4 on the card, the default rate gives 2 * 10 = 20. A card not
        // above its row adds nothing rather than a minus.
        if (info && card->rare > info->rare) points += (card->rare - info->rare) * perRare;
    }
    return points;
}

int ClientData::GetVIPProvideGuildPoint() const {
    int points = 0;
    float unused = 0;
    if (myProfile) myProfile->GetVIPParam(VIPCurveData::TYPE::GuildPointExtraAdd, points, unused);
    // Without a profile this is 0, and a negative parameter counts as 0 too.
    return std::max(points, 0);
}
