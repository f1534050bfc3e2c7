/*
 * Loads the items and finds them by id, usage or condition, and gives each item its sort keys,
 * filter values and card matching rules. SnapShotTableByUID stores the sort keys of a shown list
 * in snapShotTable, which stays as it is until the next snapshot or ClearSnapShot. Periods and
 * full usage lists are built on first use and kept in the item.
 */
#include "masterdata/item_data.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/item.h"
#include "net/server_clock.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

using Information = ItemInformation;

DEFINE_RECORD(ItemInformation)

ItemData* ItemData::GetInstance() { return instanceOf<ItemData>(); }

void ItemData::SetDataInfo(const std::string& json) {
    rows.load(json);
    for (const auto& item : rows.list()) _table.set(item->id, item);
}

Shared<Information> ItemData::GetDataInfo(int id) const { return byId.findOrWarn("Missing Item Information: ", id); }

List<Shared<Information>> ItemData::GetAllDataInfo() const {
    return rows.where(
        [now = ServerClock::serverTime()](const Information& i) { return !i.time()->IsExpiredTime(now); });
}

List<Shared<Information>> ItemData::GetInfosByCondition(const FilterCondition& filter) const {
    // An empty filter function matches nothing, so it leads to the warning and not to the whole
    // table.
    auto found = rows.where([&](const Information& item) { return filter && filter(item); });
    if (found.empty()) logWarning("Missing Item Informations from filter condition: FilterCondition");
    return found;
}

int ItemData::GetIDByUsage(ItemUsage usage) const {
    if (const auto found = byUsage.find(int(usage))) return found->id;
    logWarning("Missing Item Information: " + toText(usage));
    return -1;
}

int ItemData::GetTotalCountByUsage(ItemUsage usage) const {
    int count = 0;
    // Items with a negative order are not counted; GetRareRange passes over them too.
    for (const auto& entry : byUsage.entries(int(usage))) count += rows.list()[entry.place]->order >= 0;
    return count;
}

// Both results stay -1 when no item qualifies.
void ItemData::GetRareRange(int& min, int& max) const {
    min = max = -1;
    for (const auto& item : rows.list()) {
        const ItemUsage usage{item->usage};
        if (item->order < 0 || usage == ItemUsage::None || usage == ItemUsage::Currency || usage == ItemUsage::Title)
            continue;
        // Here -1 means not set yet and needs its own case, since std::min would otherwise keep
        // it. For the maximum, -1 works as a plain starting value.
        min = min == -1 ? item->rare : std::min(min, item->rare);
        max = std::max(max, item->rare);
    }
}

// Each key is made from the item's place in showlist and stored under its id. Entries must not be
// null, and an item without a known row gets no key.
void ItemData::SnapShotTableByUID(std::string_view sortType, const List<Shared<Item>>& showlist) {
    ClearSnapShot();
    for (int i = 0; i < showlist.count(); i++) {
        const auto& item = showlist[size_t(i)];
        const auto info = _table.get(item->id);
        if (!info) {
            logWarning(format("Cannot find carddata by {0}", item->id));
            continue;
        }
        // Needs no starting value, because GetSortUID sets it before anything else; the result is
        // not used here.
        double abilityValue;
        snapShotTable.set(item->id, info->GetSortUID(sortType, i, item, abilityValue));
    }
}

void ItemData::ClearSnapShot() { snapShotTable.clear(); }

static bool isConfigured(int id, std::initializer_list<const char*> keys) {
    return std::ranges::any_of(keys,
                               [&](const char* key) { return ConfigIntData::GetInstance()->GetConfig(key) == id; });
}
bool ItemData::IsGem(int id) { return isConfigured(id, {"itemIDForFreeGem"}) || IsPaidGem(id); }
// The ids of both platforms count, whichever one the game runs on.
bool ItemData::IsPaidGem(int id) { return isConfigured(id, {"itemIDForiOSGem", "itemIDForAndroidGem"}); }
bool ItemData::IsGem(Currency currency) {
    return currency == Currency::GEM || currency == Currency::FREE_GEM || currency == Currency::PAID_GEM;
}

const List<ItemData::UsageType>& Information::type_extra() const {
    if (_type_extra == nullptr) {
        // Works on a copy so that adding the main usage leaves the usage_extra column as it was
        // loaded. Usage 1 with extra 2 gives 2, 1.
        _type_extra = usage_extra.copy();
        if (!_type_extra.contains(ItemUsage(usage))) _type_extra.add(ItemUsage(usage));
    }
    return _type_extra;
}

Shared<TimePeriod> Information::time() const {
    if (!_time) _time = New<TimePeriod>(dateBegin, dateEnd, durationSec);
    return _time;
}

// Handles the sort types that are special to items and leaves the others to the overload of
// SerialDataInfo. A null item is allowed and sorts as amount 0 or time 0.
std::string Information::GetSortUID(std::string_view sortType, int index, const Shared<Item>& item,
                                    double& abilityValue) const {
    abilityValue = -1;
    // The id follows the value, so items with equal values still get different keys.
    const auto key = [&](int64_t value) { return format(Caption::Get("2_lobby_sort_format_8_8"), value, id); };
    if (sortType == "RARE") return key(rare);
    if (sortType == "USAGE") return abilityValue = usage, key(usage);
    if (sortType == "AMOUNT") return key(item ? item->amount : 0);
    if (sortType == "TIME") return key(item ? item->GetEndTime().ticks() : 0);
    return GetSortUID(sortType, index, abilityValue);
}

// That of the card whose limits it breaks.
static int jobOfFragment(int id) {
    // Goes through the whole card table on each call and takes the first unit card that requires
    // this item; -1 when there is none.
    for (const auto& [cardID, card] : CardData::GetInstance()->GetTable())
        if (card->id_extraRequire1 == id && card->cardType == int(CardData::Type::Unit)) return card->job;
    return -1;
}

bool Information::CanDisplay(const List<Text>& filterList, const Shared<Item>&, bool isIntersection) const {
    const auto valueOf = [&](std::string_view group, const List<int>&) {
        if (group == "RARE") return rare;
        // Splits items in two groups: 0 for card souls, 1 for everything else.
        if (group == "CARDTYPE") return ItemUsage(usage) == ItemUsage::CardSoul ? 0 : 1;
        if (group == "JOB") return jobOfFragment(id);
        return -1;
    };
    return UISortNFilterHint::passes(filterList, valueOf, isIntersection);
}

bool Information::GetSmallSprite(const Ref<UISprite>& sprite) const {
    // Falls back to the normal sprite when the small one, named with "_s", cannot be set.
    return SerialDataInfo::GetSprite(sprite, atlasName, iconName + "_s") || GetSprite(sprite);
}

bool Information::Kizuna_IsMatchRule(int cardID) const {
    return Kizuna_IsMatchRule(CardData::GetInstance()->GetDataInfo(cardID));
}

bool Information::Kizuna_IsMatchRule(const Shared<CardData::Information>& card) const {
    if (!card || paramA1.empty()) return false;
    // A single value of 1000 or more turns the whole list into card ids, and then only a listed
    // card matches.
    if (paramA1.any([](int value) { return value >= 1000; })) return paramA1.contains(card->id);
    // Looks for a rule that the card breaks, so all values must hold at once: 5 and 21 ask for
    // rare 5 and elem 21. Values 1 to 19 test rare, 0 and 20 to 29 test elem. Any other value
    // below 1000 fails for every card, and so do two different rare values together.
    return !paramA1.any([&](int value) {
        if (value >= 1 && value <= 19) return value != card->rare;
        return value != card->elem || !(value == 0 || (value >= 20 && value <= 29));
    });
}
