/*
 * Lists the runners with their odds, hands their places to the betting code, and opens the race
 * once the server has decided. The active rows of the scroll list are the record of who runs: bets
 * are collected from them, and their order gives each runner's index in the race.
 */
#include "minigames/casino/casino_race_manager.h"

#include "engine/scene/component_of.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "minigames/casino/casino_race_item.h"
#include "minigames/casino/casino_race_show.h"
#include "net/server_request.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(CasinoRaceManager)

static Text configured(const char* key) { return ConfigStringData::GetInstance()->GetConfig(key); }

List<Ref<CasinoRaceItem>> CasinoRaceManager::competitors() const {
    List<Ref<CasinoRaceItem>> rows = kEmpty;
    for (const auto& row : scrollView->GetSortObjects())
        if (row && row->active()) rows.add(row->get<CasinoRaceItem>());
    return rows;
}

List<Ref<CasinoBetArea>> CasinoRaceManager::BetAreas() const {
    List<Ref<CasinoBetArea>> areas = kEmpty;
    for (const auto& runner : competitors()) areas.add(runner->Table);
    return areas;
}

// The rules limit coins, not chips: a limit of 1000 with chips at 300 allows three on one place. A
// price of 0 gives 0, which avoids the division and lets no chip be laid.
int CasinoRaceManager::Limit() const { return OneBetCoin() > 0 ? settings()->limit / OneBetCoin() : 0; }

void CasinoRaceManager::ReadTable(const ServerReply& reply) {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(scrollView->ShowList<CasinoRaceItem>(
        reply.read<APIData::GetCasinoData_race>()->casinoData,
        [](int i, const Shared<CasinoData::Race>& runner, CasinoRaceItem& row, bool&) { row.Setup(*runner, i); },
        nullptr, 1));
}

Routine CasinoRaceManager::ShowResult(Shared<CasinoResult> won) {
    List<CardData::Row> runners = kEmpty;
    List<int> chips = kEmpty;
    int winner = -1;
    for (const auto& runner : competitors()) {
        const int id = numberOr(runner->Table->ID, 0);
        if (id == won->cardID) winner = runners.count();
        runners.add(CardData::GetInstance()->GetDataInfo(id));
        chips.add(runner->Table->betCount());
    }
    // The race page needs a valid winner index and one runner for each of its lanes; otherwise the
    // play ends here without a race.
    if (winner == -1 || runners.count() != CasinoRaceShow::kRunners) co_return;
    const Ref<Object> page = LobbyMode::OpenUI(configured("2_lobby_casino_uiBundle_race_show"),
                                               configured("2_lobby_casino_uiAsset_race_show"), true, false);
    if (!page) co_return;
    componentOf<CasinoRaceShow>(*page).Setup(runners, chips, winner, *won);
    // The play counts as shown only when the page is gone, so the next one cannot begin while the
    // race is open.
    co_await Wait::whilst([page] { return bool(page); });
}
