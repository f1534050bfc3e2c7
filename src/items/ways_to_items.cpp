/*
 * Collects the commands that lead to an item, for the page that lists them. waysTo begins with a
 * sweeping command if the item's record asks for one, then addQuests and addShops append to the
 * same list. Game tables and client data are only read.
 */
#include <algorithm>

#include "core/caption.h"
#include "engine/text/compare.h"
#include "items/speed_access.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/shop_info.h"

namespace {

CommandData way(CommandType type, int param1, int param2, Text title, Text subTitle) {
    CommandData c(type, param1, param2);
    c.strParam1 = std::move(title);
    c.strParam2 = std::move(subTitle);
    return c;
}

// Without a period there is no limit, so the thing counts as open.
bool isOpen(const Shared<TimePeriod>& time) { return !time || time->IsInTime(DateTime::now()); }

void addQuests(int itemID, List<CommandData>& ways) {
    auto areas = BattleAreaData::GetInstance()->GetTable().items();
    // The sort is stable, so areas with equal names keep the order of the table.
    std::ranges::stable_sort(areas,
                             [](const auto& a, const auto& b) { return compareText(a->mapName, b->mapName) < 0; });
    for (const auto& area : areas) {
        if (area->displayRule == DisplayRule::FORCE_DISABLE || !isOpen(area->time())) continue;
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area)) {
            // Both the loot list and its entries may be null; such a quest or entry simply doesn't
            // match.
            const bool has = quest->loots != nullptr && std::ranges::any_of(quest->loots.items(), [&](const auto& s) {
                                 return s && s->id == itemID;
                             });
            if (has && isOpen(quest->time()))
                ways.add(way(CommandType::QUEST, area->id, quest->questID, area->GetName(), quest->GetName()));
        }
    }
}

void addShops(int itemID, List<CommandData>& ways) {
    const ClientData& data = *ClientData::instance;
    for (const auto& [_, goods] : data.goodsList) {
        const auto& all = goods.items();
        // The search stops at the first match, so each list of goods adds at most one way, even if
        // it has the item twice.
        const auto found = std::ranges::find(all, itemID, [](const auto& g) { return g->id_goods; });
        if (found == all.end()) continue;
        const auto& shops = data.shopList.items();
        const auto shop = std::ranges::find(shops, (*found)->shopID, [](const auto& s) { return s->shopID; });
        // param1 is the shop and param2 the entry among its goods. A shop that is not in shopList
        // still gives a way, with empty texts.
        ways.add(way(CommandType::SHOP, (*found)->shopID, (*found)->id,
                     shop == shops.end() ? Text("") : Caption::Get("2_lobby_shop_activity"),
                     shop == shops.end() ? Text("") : Text((*shop)->GetName())));
    }
}

}  // namespace

List<CommandData> SpeedAccess::waysTo(int itemID, const ItemData::Information* info) {
    List<CommandData> ways = kEmpty;
    if (info && info->showQuestAtSpeedAccess)
        ways.add(way(CommandType::MOBUP, itemID, -1, Caption::Get("2_lobby_speedAccess_fromQuest"),
                     Caption::Get("2_lobby_speedAccess_Mopup")));
    addQuests(itemID, ways);
    addShops(itemID, ways);
    return ways;
}
