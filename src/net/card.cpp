/*
 * Derives what a card is worth from its stored record and the master data: level, cost, look, worn
 * equipment, active builds, weapon models and the bonus from kizuna. GetEquipList is the base for
 * builds and weapons: it joins the card's weapon slot references with the player's assets in
 * ClientData, which must be loaded first. Missing master data leads to a neutral result.
 */
#include "net/card.h"

#include <set>

#include "cards/chara_profile.h"
#include "core/project_config.h"
#include "engine/base/empty.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"

DEFINE_RECORD(Card)
DEFINE_RECORD(CardDisplay)

Card::Card(Text assetID, int id, int rare, int limit, int exp, int cardType) : experience(exp), cardType(cardType) {
    // These fields belong to the Asset base, so the initialiser list cannot set them.
    this->assetID = std::move(assetID);
    this->id = id;
    this->rare = rare;
    this->limit = limit;
}

// A caller that already has the row can pass it and spare the lookup. A card without data is level
// 1.
int Card::GetLevel(CardData::Row info) const {
    if (!info) info = CardData::GetInstance()->GetDataInfo(id);
    return info ? ExpCurveData::GetInstance()->GetLevelByExp(experience, info->expCurve) : 1;
}

void Card::SetLevel(int lv, CardData::Row info) {
    if (!info) info = CardData::GetInstance()->GetDataInfo(id);
    // One point below the curve's total for the level: a total of 500 gives 499. A card without
    // data keeps its experience.
    if (info) experience = ExpCurveData::GetInstance()->GetTotalExpByLevel(lv, info->expCurve) - 1;
}

int Card::GetCost(CardData::Row info) const {
    if (!info) info = CardData::GetInstance()->GetDataInfo(id);
    return info ? info->baseCost : 0;
}

CardData::Row Card::GetSkinInfo() const {
    // 0 means no skin is worn. Otherwise the skin is an item whose param2 is the id of the card
    // row to show; if either is missing, the card's own row is used.
    if (const int skin = GetAttribute(AttributeKey::Card::skin)) {
        const auto item = ItemData::GetInstance()->GetDataInfo(skin);
        if (item && item->param2 != 0)
            if (const CardData::Row row = CardData::GetInstance()->GetDataInfo(item->param2)) return row;
    }
    return CardData::GetInstance()->GetDataInfo(id);
}

// The two lists need not match by position: two pieces with the same id give two equips but one
// row.
void Card::GetEquipList(bool isShowIsntEquip, List<Shared<Asset>>& equips,
                        List<EquipmentData::Row>& equips_info) const {
    equips = kEmpty;
    equips_info = kEmpty;

    const Map<Text, Shared<Asset>>& owned = ClientData::instance->myAssets;
    std::set<ptrdiff_t> worn;  // in the order in which the server listed what the player owns: sums depend on it
    // Holds positions in the owned map, so the set sorts them and drops an asset that two slots
    // name. They are valid only while that map is unchanged.
    for (const Text& assetID : GetReferenceListByKey(AttributeKey::Card::weaponSlot))
        worn.insert(owned.indexOf(assetID));
    // indexOf gives -1 for a reference to something the player does not own; entry() must not get
    // it.
    worn.erase(-1);

    for (const ptrdiff_t place : worn) {
        const Shared<Asset>& asset = owned.entry(size_t(place)).second;
        const int id = asset->id;
        // A row found for an earlier piece is used again, which also keeps it from being listed
        // twice.
        const EquipmentData::Row known = equips_info.find([&](const EquipmentData::Row& row) { return row->id == id; });
        const EquipmentData::Row info = known ? known : EquipmentData::GetInstance()->GetDataInfo(id);
        if (!info || !info->counts(isShowIsntEquip)) continue;
        equips.add(asset);
        if (!known) equips_info.add(info);
    }
}

List<int> Card::GetActiveBuilds(bool isShowIsntEquip) const {
    List<Shared<Asset>> equips;
    List<EquipmentData::Row> infos;
    GetEquipList(isShowIsntEquip, equips, infos);
    return GetActiveBuilds(isShowIsntEquip, equips);
}

// The flag is not needed here, since the caller's list was already filtered by it.
List<int> Card::GetActiveBuilds(bool, const List<Shared<Asset>>& equips) const {
    Map<int, int> pieces;
    for (const Shared<Asset>& equip : equips) {
        const int build = equip->GetAttribute(AttributeKey::Equip::buildID);
        if (build > 0) pieces[build]++;
    }
    List<int> active;
    for (const auto& [build, count] : pieces) {
        const auto info = BuildData::GetInstance()->GetDataInfo(build);
        // With a conditionNumber of 2, three pieces of build 7 make it active once, while a single
        // piece of build 9 does nothing.
        if (info && count >= info->conditionNumber) active.add(build);
    }
    return active;
}

void Card::GetWeapon(const Shared<BattleMapData::Information>& map, Text& bundleN_main, Text& assetN_main,
                     Text& bundleN_sub, Text& assetN_sub) const {
    bundleN_main = assetN_main = bundleN_sub = assetN_sub = "";
    const bool isWorldBoss = map && map->teamType() == BATTLE_TYPE::PVE_WB;
    List<Shared<Asset>> equips;
    List<EquipmentData::Row> infos;
    // Asks for the pieces marked isntEquipment too, as the loop below accepts them against a world
    // boss.
    GetEquipList(true, equips, infos);
    // The first fitting weapon in the order of ownership decides; without one, all four names stay
    // empty.
    for (const EquipmentData::Row& info : infos) {
        const auto type = info->equipType();
        if (!type || !type->isWeapon || (type->isntEquipment && !isWorldBoss)) continue;
        bundleN_main = info->bundle3D_main;
        assetN_main = info->asset3D_main;
        bundleN_sub = info->bundle3D_sub;
        assetN_sub = info->asset3D_sub;
        return;
    }
}

AbilityStatus::ForDouble Card::GetAttributeExtraAbility(std::string_view attributeKey) const {
    if (attributeKey != AttributeKey::Card::kizuna) return {};
    // Level 1 is the start and gives nothing, so level 5 counts as 4 steps.
    const int gained =
        ExpCurveData::GetInstance()->GetLevelByExp(GetAttribute(attributeKey), CharaProfile::kizuna_curve()) - 1;
    // Both 0 and -1 in the configuration mean that the stat gets no bonus.
    const auto isConfigured = [](std::string_view, double perLevel) { return perLevel != 0 && perLevel != -1; };
    const auto bonus = [&](std::string_view stat, double perLevel) {
        if (AbilityStatus::IsTargetAbilityDouble(stat)) return gained * perLevel;
        // Whole-number stats lose the fraction: 4 steps of 0.3 make 1.2 and give 1.
        return double(std::floor(float(perLevel) * float(gained)));
    };
    const auto none = [](std::string_view, double) { return -1.0; };
    return AbilityStatus::GetConfig("ability_add_from_kizuna", isConfigured, bonus, none);
}

AbilityStatus::ForDouble Card::GetAllAttributeExtraAbility() const {
    // Turns the -1 of stats without a bonus into 0, so that the result can be added up.
    return AbilityStatus::changed(GetAttributeExtraAbility(AttributeKey::Card::kizuna),
                                  [](const char*, double value, bool) { return std::max(value, 0.0); });
}
