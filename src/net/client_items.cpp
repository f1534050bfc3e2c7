// What the player owns of countable things.
#include "engine/base/empty.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/stuff.h"
#include "net/user_info.h"

using Usage = ItemData::UsageType;
using Currency = ItemData::Currency;

namespace {
int config(const char* key) { return ConfigIntData::GetInstance()->GetConfig(key); }
int freeGem() { return config("itemIDForFreeGem"); }
int iosGem() { return config("itemIDForiOSGem"); }
int androidGem() { return config("itemIDForAndroidGem"); }

// Knight points come from the knight order, the others from the profile; while the record behind a
// usage is missing, 0 stands in.
int pointsBehind(Usage usage, const ClientData& data) {
    if (usage == Usage::KNIGHT_PT) return data.myKnightInfo ? data.myKnightInfo->GetRestKnightPoint() : 0;
    if (!data.myProfile) return 0;
    if (usage == Usage::GUILD_PT) return data.myProfile->GetRestGuildPoint();
    if (usage == Usage::AP) return data.myProfile->GetActionPoint();
    if (usage == Usage::PLAYER_EXP) return data.myProfile->experience;
    return 0;
}
}  // namespace

// An owned record is returned itself. Otherwise a new one is made that isn't added to myItems, so
// changes to it aren't kept, and callers such as GetItemAmount can read the result without a check
// for null.
Shared<Item> ClientData::GetItem(int id, Shared<ItemData::Information> info) const {
    const Shared<Item> owned = myItems.find([&](const Shared<Item>& item) { return item->id == id; });
    if (owned) return owned;
    if (!info) info = ItemData::GetInstance()->GetDataInfo(id);
    return New<Item>(id, info ? pointsBehind(Usage(info->usage), *this) : 0);
}

int ClientData::GetItemAmount(int id) const { return GetItem(id)->amount; }

// With 30 free and 20 paid gems, the free item's id gives 50, the sum of both, and either paid id
// gives 20. GetItemAmount would give one item's part alone.
int ClientData::GetAmount(int id) const {
    if (id == freeGem()) return GetGemAmount(int(Currency::GEM));
    if (id == iosGem() || id == androidGem()) return GetGemAmount(int(Currency::PAID_GEM));
    return GetItemAmount(id);
}

int ClientData::GetGemAmount(int currency) const {
    const auto free = [&] { return GetItemAmount(freeGem()); };
    const auto paid = [&] {
        // iOS gems count only while gemSeperatePlatform is above 0.
        return GetItemAmount(androidGem()) + (config("gemSeperatePlatform") > 0 ? GetItemAmount(iosGem()) : 0);
    };
    switch (Currency(currency)) {
        case Currency::GEM: return free() + paid();
        case Currency::FREE_GEM: return free();
        case Currency::PAID_GEM: return paid();
        default: return 0;
    }
}

bool ClientData::CheckItemIsGem(int id) { return id == freeGem() || id == iosGem() || id == androidGem(); }

bool ClientData::IsItemEnough(int id, int amount) const { return GetItemAmount(id) >= amount; }

// A price in free gems can be met with paid ones as well, since GetAmount gives their sum.
bool ClientData::CanPay(const List<Shared<Stuff>>& costs) const {
    return !costs.empty() &&
           !costs.any([this](const Shared<Stuff>& cost) { return GetAmount(cost->id) < cost->amount; });
}

int ClientData::CountCanUseMaxTimes(const Shared<Stuff>& stuff) const {
    return stuff ? CountCanUseMaxTimes(stuff->id, stuff->amount) : -1;
}

int ClientData::CountCanUseMaxTimes(int id, int unitPrice) const {
    // Keeps the division from a price of 0. With 250 owned, a price of 100 gives 2.
    if (unitPrice <= 0) return -1;
    if (!ItemData::IsGem(id)) return GetItemAmount(id) / unitPrice;
    return GetGemAmount(int(id == freeGem() ? Currency::GEM : Currency::PAID_GEM)) / unitPrice;
}

// An item counts once whatever its amount, provided it is above 0. The sum stays in doubles until
// the end, so fractions add up before the conversion.
AbilityStatus::ForInt ClientData::GetAbilityFromItemType(const List<Shared<Item>>& items, Usage type) {
    AbilityStatus::ForDouble sum;
    for (const Shared<Item>& item : items) {
        if (item->amount <= 0) continue;
        const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
        if (info && info->usage == int(type)) AbilityStatus::MergeAbility(sum, *info);
    }
    return AbilityStatus::ParseToInt(sum);
}

// Null stays null, while an empty list gives an empty one. The first of equal entries takes in the
// later amounts, so 3 and 2 become 5 in the caller's own record; merging the same list again would
// give 7.
List<Shared<Stuff>> ClientData::MergeSameContent(const List<Shared<Stuff>>& target) {
    if (target == nullptr) return nullptr;
    List<Shared<Stuff>> merged = kEmpty;
    for (const Shared<Stuff>& stuff : target) {
        const Shared<Stuff> first = merged.find([&](const Shared<Stuff>& m) { return m->IsEqual(*stuff); });
        if (first)
            first->amount += stuff->amount;
        else
            merged.add(stuff);
    }
    return merged;
}
