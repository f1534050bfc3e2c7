/*
 * Adds the player's rank bonus and bought expansions to a configured base size, by one calculation
 * for both kinds of storage.
 */
#include "shop/storage_size.h"

#include <algorithm>

#include "masterdata/config_data.h"
#include "masterdata/curve_data.h"
#include "net/client_data.h"
#include "net/user_info.h"

// With what the player's rank and the bought expansions add.
static int sizeOf(std::string_view configKey, bool needsExpansion) {
    const ConfigIntData& config = *ConfigIntData::GetInstance();
    const int usual = config.GetConfig(configKey);
    // A configured value of zero or less counts as not set.
    int size = usual > 0 ? usual : 200;
    const auto player = ClientData::instance->myProfile;
    if (!player) return size;

    int bonus = 0;
    float unused = 0;
    player->GetVIPParam(VIPCurveData::TYPE::EquipLimit, bonus, unused);
    // A negative bonus does not shrink the storage.
    size += std::max(0, bonus);

    const int expansions = player->GetAttribute(AttributeKey::Account::expandAssetTimes);
    // Equipment gets nothing from the curve before the first expansion, while the other storage
    // looks it up even at 0.
    if (needsExpansion && expansions <= 0) return size;
    const int curve = config.GetConfig("expandAsset_curve_eachTime_sizeAdd");
    const auto added = CurveData::GetInstance()->GetDataInfo(curve, expansions);
    // The entry for the number of expansions is added once, not summed over the steps: 200, a
    // bonus of 20 and a param of 50 give 270.
    return added ? size + added->param : size;
}

int StorageSize::maxsize_equip() { return sizeOf("max_size_equipment", true); }
int StorageSize::maxsize_isntEquip() { return sizeOf("max_size_isntEquipment", false); }
