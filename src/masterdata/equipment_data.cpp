/*
 * Finds equipment rows and adds up what a set of owned pieces gives. For a card, the worn pieces
 * are collected first; then the row's stats, the builds and the customisation of each piece that
 * counts are merged into one sum. It also opens the detail page of a piece and supplies the rates
 * for stat formulas, which come from the configuration.
 */
#include "masterdata/equipment_data.h"

#include "engine/text/number.h"
#include "items/equipment/ui_equipment_info.h"
#include "lobby/lobby_mode.h"
#include "masterdata/build_data.h"
#include "masterdata/config_constant.h"
#include "net/card.h"

DEFINE_RECORD(EquipmentData::Information)

EquipmentData* EquipmentData::GetInstance() { return instanceOf<EquipmentData>(); }
void EquipmentData::SetDataInfo(const std::string& json) { rows.load(json); }

EquipmentData::Row EquipmentData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Equipment Information: ", id);
}
List<EquipmentData::Row> EquipmentData::GetDataInfos(const List<int>& ids) const { return byId.among(ids); }

const List<int>& EquipmentData::Information::tag() const {
    // Added at the first read instead of at loading, so it does not matter whether id or tag is
    // set first. An id of 0 means that none is set yet.
    if (id != 0 && !tag_.contains(id)) tag_.add(id);
    return tag_;
}

void EquipmentData::Information::setTag(List<int> tags) {
    // Null leaves the present tags alone. A new list replaces them, and the next call of tag()
    // puts the own id back.
    if (tags != nullptr) tag_ = std::move(tags);
}

EquipTypeData::Row EquipmentData::Information::equipType() const {
    // The row found is kept; after a failed lookup the next call tries again.
    if (!equipType_) equipType_ = EquipTypeData::GetInstance()->GetDataInfo(type);
    return equipType_;
}

bool EquipmentData::Information::counts(bool isShowIsntEquip) const {
    // A piece whose type is unknown counts as ordinary equipment.
    return isShowIsntEquip || !equipType() || !equipType()->isntEquipment;
}

List<Shared<Asset>> EquipmentData::GetFakeAssetList() const {
    List<Shared<Asset>> assets;
    for (const Row& row : GetTable()) {
        const auto asset = New<Asset>();
        asset->assetID = toText(row->id);
        asset->id = row->id;
        asset->rare = row->rare;
        assets.add(asset);
    }
    return assets;
}

void EquipmentData::GetRareRange(int& min, int& max) const {
    // Both stay -1 if no row qualifies, so -1 also marks that no minimum has been found yet.
    min = max = -1;
    for (const Row& row : GetTable()) {
        // Rows with a negative order are left out: rares 2 and 5 with an order of 0 or more, and 6
        // with -1, give the range 2 to 5.
        if (row->order < 0) continue;
        min = min == -1 ? row->rare : std::min(min, row->rare);
        max = std::max(max, row->rare);
    }
}

Ref<UIEquipmentInfo> EquipmentData::GetEquipDetailUI(int equipID, Row info) const {
    if (!info) info = GetDataInfo(equipID);
    // Types that are no ordinary equipment open the card page. An unknown piece gets the ordinary
    // page.
    const bool isCard = info && EquipTypeData::GetInstance()->GetNotEquipmentID(true).contains(info->type);
    const std::string page = isCard ? "2_lobby_asset_equipCardInfo_ui" : "2_lobby_asset_equipInfo_ui";
    const auto* config = ConfigStringData::GetInstance();
    // The page name is only the stem of two configuration keys, one ending in "Bundle" and one in
    // "Asset".
    const Ref<Object> object =
        LobbyMode::OpenUI(config->GetConfig(page + "Bundle"), config->GetConfig(page + "Asset"), true, false);
    return object ? Ref(object->get<UIEquipmentInfo>()) : nullptr;
}

AbilityStatus::ForDouble EquipmentData::GetAbilityByCard(const Shared<Card>& card, bool isShowIsntEquip) const {
    List<Shared<Asset>> equips;
    List<Row> infos;
    // Fills both lists, so that GetAbility need not look the rows up again.
    card->GetEquipList(isShowIsntEquip, equips, infos);
    return GetAbility(equips, infos, isShowIsntEquip);
}

AbilityStatus::ForDouble EquipmentData::GetAbility(const List<Shared<Asset>>& equips, const List<Row>& equips_info,
                                                   bool isShowIsntEquip) const {
    AbilityStatus::ForDouble sum;
    for (const Shared<Asset>& equip : equips) {
        // A given list is taken as complete: a piece whose row is not in it adds nothing, even if
        // the table knows it.
        const Row info = equips_info == nullptr
                             ? GetDataInfo(equip->id)
                             : equips_info.find([&](const Row& row) { return row->id == equip->id; });
        if (!info || !info->counts(isShowIsntEquip)) continue;
        // Limit and rare come from the owned piece, not from its row, as they can differ from the
        // row's values.
        AbilityStatus::MergeAbility(
            sum, info->status(equip->GetAttribute(AttributeKey::Equip::enhance), equip->limit, equip->rare,
                              equip->GetAttribute(AttributeKey::Equip::enhanceBonus)));
        AbilityStatus::MergeAbility(sum, BuildData::GetInstance()->GetStatus(*equip));
        // Null for a piece that cannot be customised, so it must be checked before it is read.
        if (const auto customized = info->GetCustomizeAbility(*equip)) AbilityStatus::MergeAbility(sum, *customized);
    }
    return sum;
}

float EquipmentData::abilityRate_enhance() {
    // Static, so the configuration is asked once and not at each stat; 0.05 serves when the key is
    // missing or negative.
    static const ConfigConstant<float> rate("btf_equipAbilityRate_enhance", 0.05f);
    return rate();
}
float EquipmentData::abilityRate_limit() {
    static const ConfigConstant<float> rate("btf_equipAbilityRate_limit", 0.1f);
    return rate();
}
float EquipmentData::abilityRate_rare() {
    static const ConfigConstant<float> rate("btf_equipAbilityRate_rare", 0.25f);
    return rate();
}

double EquipmentData::GetEnhanceBonusRate(double origEnhanceBonusRate, int curveType, int enhanceBonus) {
    // A curve type of 0 or less means that the piece has no bonus curve.
    if (curveType <= 0) return origEnhanceBonusRate;
    return GetEnhanceBonusRate(origEnhanceBonusRate, CurveData::GetInstance()->GetDataInfo(curveType, enhanceBonus));
}

double EquipmentData::GetEnhanceBonusRate(double origEnhanceBonusRate, const Shared<CurveData::Information>& point) {
    // The param is in thousandths and is added to the rate: 150 with a rate of 1 gives 1.15.
    // Without a row for that exact bonus step the rate stays as it was.
    return point ? float(point->param) / 1000.f + origEnhanceBonusRate : origEnhanceBonusRate;
}
