#include <benchmark/benchmark.h>

#include "bench/fresh.h"
#include "cards/teams/auto_team.h"
#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"

// A collector: everybody wears something, and hundreds of things help.
static void bestOfMany(benchmark::State& state) {
    const Fresh device;
    std::string cards, items;
    for (int i = 0; i < 500; i++)
        cards += format("{0}{\"id\": {1}, \"rare\": 4, \"hp\": {2}, \"atk\": {2}, \"mag\": 9}", i ? "," : "", 1000 + i,
                        100 + i);
    for (int i = 0; i < 300; i++)
        items += format("{0}{\"id\": {1}, \"usage\": {2}, \"hp\": 5}", i ? "," : "", 10000 + i, 101 + i % 2);
    CardData::GetInstance()->SetDataInfo("[" + cards + "]");
    ItemData::GetInstance()->SetDataInfo("[" + items + "]");
    EquipmentData::GetInstance()->SetDataInfo(R"([{"id": 30001, "rare": 3, "atk": 7}])");
    ClientData& player = *ClientData::instance;
    for (int i = 0; i < 300; i++) player.myItems.add(New<Item>(10000 + i, 1));
    for (int i = 0; i < 500; i++) {
        const auto gear = New<Asset>();
        gear->assetID = "e" + toText(i), gear->id = 30001, gear->rare = 3;
        player.myAssets.set(gear->assetID, gear);
        const auto card = New<Card>("c" + toText(i), 1000 + i, 4, 0, 900 * i, 0);
        card->reference.set("weaponslot@0", gear->assetID);
        player.myCards.add(card);
    }
    if (AutoTeam::GetListAll().count() != 500) return state.SkipWithError("some are missing");
    for (auto _ : state) benchmark::DoNotOptimize(AutoTeam::GetListAll());
}
BENCHMARK(bestOfMany)->Name("the best of 500 companions (16 ms)")->Unit(benchmark::kMillisecond);
