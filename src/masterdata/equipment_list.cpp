// How lists of equipment are sorted and filtered.
#include <limits>

#include "masterdata/equipment_data.h"
#include "masterdata/sort_key.h"
#include "net/asset.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

// Builds a text key that orders a list by the chosen sort type. Most keys put the sorted value
// first and the assetID last, so that pieces with equal values still have a fixed order. Stats are
// the costly case, as the piece's whole ability is computed for them.
std::string EquipmentData::Information::GetSortUID(std::string_view sortType, int index, const Shared<Asset>& asset,
                                                   double& abilityValue) const {
    using Key = AttributeKey::Equip;
    // Set before the first return, so each sort that is not by a stat reports -1.
    abilityValue = -1;
    const Text assetID = asset ? asset->assetID : Text("");
    // Without an asset each attribute reads as 0, as for a piece that was never enhanced.
    const auto attribute = [&](const char* key) { return asset ? asset->GetAttribute(key) : 0; };

    if (sortType == "GAIN") return assetID;
    // The owned piece's rare goes before that of the row, which serves only when there is no
    // asset.
    if (sortType == "RARE") return sortKey(asset ? asset->rare : rare, assetID);
    if (sortType == "LIMIT") return sortKey(asset ? asset->limit : 0, assetID);
    if (sortType == "ENHANCE") return sortKey(attribute(Key::enhance), assetID);
    if (sortType == "ENHANCEBONUS") return sortKey(attribute(Key::enhanceBonus), assetID);
    if (sortType == "EQUIPTYPE") return sortKey(type, assetID);
    if (sortType == "EQUIPBUILD_0" || sortType == "EQUIPBUILD_1") {
        // Both sorts use the same parts and only swap the first two. With buildID 12,
        // buildID_suffix 7 and id 305, EQUIPBUILD_0 begins "000012_000007_000305" and EQUIPBUILD_1
        // "000007_000012_000305". The zeros make the text order match the number order.
        const bool prefixFirst = sortType == "EQUIPBUILD_0";
        return format("{0:000000}_{1:000000}_{2:000000}_{3:0000}",
                      attribute(prefixFirst ? Key::buildID : Key::buildID_suffix),
                      attribute(prefixFirst ? Key::buildID_suffix : Key::buildID), id, assetID);
    }
    // Any other word falls back to the order of the table: order 12 and id 345 begin
    // "00012_00345".
    if (!isSortedByStat(sortType)) return format("{0:00000}_{1:00000}_{2}", order, id, assetID);

    AbilityStatus::ForDouble stats;
    // The null list makes GetAbility look up the row, and true lets types count that are no
    // ordinary equipment; otherwise these would sort as if they had no stats.
    if (asset) stats = EquipmentData::GetInstance()->GetAbility({asset}, nullptr, true);
    abilityValue = statSortValue(sortType, stats);
    // Negative values stand before all others.
    return abilityValue < 0 ? "0_" + sortKey(abilityValue + std::numeric_limits<double>::max(), assetID)
                            : "1_" + sortKey(abilityValue, assetID);
}

// Gives the filter one number per group for this piece and leaves the matching to
// UISortNFilterHint.
bool EquipmentData::Information::CanDisplay(const List<Text>& filterList, const Shared<Asset>& asset,
                                            bool isIntersection) const {
    using Key = AttributeKey::Equip;
    // The list of wanted values is part of the callback's form but is not needed here, as the
    // number does not depend on it.
    const auto valueOf = [&](std::string_view group, const List<int>&) {
        if (group == "RARE") return asset ? asset->rare : rare;  // the stars on its tile, also those it has gained
        if (group == "EQUIPTYPE") return type;
        // 1 if the piece has a prefix or a suffix build, otherwise 0; which build it is does not
        // matter.
        if (group == "EQUIPBUILD")
            return int(asset &&
                       (asset->GetAttribute(Key::buildID) > 0 || asset->GetAttribute(Key::buildID_suffix) > 0));
        // 1 while the piece is bound to another asset, 0 if it is free or there is no asset.
        if (group == "EQUIPSTATE") return int(asset && !asset->bindingAssetID.empty());
        // A group unknown here gives -1, which none of the yes-or-no groups above can return.
        return -1;
    };
    return UISortNFilterHint::passes(filterList, valueOf, isIntersection);
}
