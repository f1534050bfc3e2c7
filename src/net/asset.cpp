/*
 * Looks up an asset's references by a piece of their key, its kind by its id, and the asset ids of
 * a list.
 */
#include "net/asset.h"

DEFINE_RECORD(Asset)
DEFINE_RECORD(AssetLocker)

List<Text> Asset::GetReferenceListByKey(std::string_view refKeyPrefix) const {
    List<Text> values;
    for (const auto& [key, value] : reference)
        if (key.find(refKeyPrefix) != Text::npos) values.add(value);
    return values;
}

SerialDataInfo::Type Asset::GetAssetType() const {
    // The kind is kept once known, so id must be set before the first call.
    if (type_ == SerialDataInfo::Type::UNKNOWN) type_ = SerialDataInfo::GetDataTypeByID(id);
    return type_;
}

List<Text> Asset::GetAssets(const List<Shared<Asset>>& assets) {
    List<Text> ids;
    for (const Shared<Asset>& asset : assets) ids.add(asset->assetID);
    return ids;
}
