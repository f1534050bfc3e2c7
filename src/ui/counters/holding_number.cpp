/*
 * Shows a size beside its limit. MaxOf takes the limits of the two equipment types from
 * StorageSize, and the others from the configuration under a key made from the type's name, such
 * as "max_size_gift".
 */
#include "ui/counters/holding_number.h"

#include "core/caption.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "shop/storage_size.h"

DEFINE_COMPONENT(HoldingNumber)

int HoldingNumber::MaxOf(Type type) {
    if (type == Type::equipment) return StorageSize::maxsize_equip();
    if (type == Type::isntEquipment) return StorageSize::maxsize_isntEquip();
    int bonus = 0;
    float unused = 0;
    const auto player = ClientData::instance->myProfile;
    // Only the friend list gains from VIP, and only once a profile is there.
    if (type == Type::friend_now && player) player->GetVIPParam(VIPCurveData::TYPE::FriendLimit, bonus, unused);
    return ConfigIntData::GetInstance()->GetConfig(format("max_size_{0}", type)) + bonus;
}

void HoldingNumber::Setup(Type type, int size) {
    title->text(Caption::Get(format("2_lobby_size_{0}", type)));
    sizeLabel->text(size);
    maxLabel->text(MaxOf(type));
}
