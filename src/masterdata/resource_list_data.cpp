/*
 * Loads the asset rows from JSON and finds one by its id, with a warning text for ids without a
 * row.
 */
#include "masterdata/resource_list_data.h"

DEFINE_RECORD(ResourceListData::Information)

ResourceListData* ResourceListData::GetInstance() { return instanceOf<ResourceListData>(); }
void ResourceListData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<ResourceListData::Information> ResourceListData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing ResourceList Information: ", id);
}
