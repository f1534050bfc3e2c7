/*
 * Fills the quest panel from the map's data and keeps its condition rows for reuse. Setup writes
 * the names and the turn limit, fills the rows and marks the panel as ready; UpdateTurn then
 * writes the current turn and shows the panel. RetreatBattle hides it before handing over to the
 * battle controller.
 */
#include "battle/screen/battle_info_panel.h"

#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "engine/base/log.h"
#include "net/stuff.h"
#include "quests/prepare_battle_object.h"

DEFINE_COMPONENT(BattleInfoPanel)

// The row of that number, made when there is none yet.
template <class Row>
static Ref<Row> rowAt(List<Ref<Row>>& rows, int i, const Slot<Row>& module, const Slot<Object>& table) {
    // Callers count i up from 0, so adding a single row is normally enough to reach it.
    if (i >= rows.count()) {
        Row* const row = module->object().copy(Ref<Object>(table)).template get<Row>();
        if (!row) return logWarning("Clone winConditionModule failed!"), nullptr;
        rows.add(row);
    }
    return rows[size_t(i)];
}

static void showStar(ConditionUIStar& row, int i, const BattleInfoPanel::Map& map) {
    const bool isGot = map->IsGotStar(i);
    row.Setup(i, map, isGot);
    if (PrepareBattleObject* const gift = row.object().get<PrepareBattleObject>())
        gift->Setup(i < map->gift.count() ? map->gift[size_t(i)] : nullptr, isGot);
    row.object().active(true);
}

void BattleInfoPanel::Setup(const Map& mapInfo) {
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(mapInfo->areaID);
    areaName->text(area ? area->GetName() : "");
    questSubName->text(mapInfo->GetSubName());
    questName->text(mapInfo->GetName());
    // A limit of 0 or less means that there is none, and a caption says so.
    maxTurn->text(mapInfo->maxTurn > 0 ? Text(toText(mapInfo->maxTurn))
                                       : Text(Caption::Get("2_lobby_btSettle_noTurn")));
    // Rows from an earlier Setup are hidden first, so that a map with fewer win conditions shows
    // none of them left over.
    for (const auto& row : winList) row->object().active(false);
    if (winCondTable && winCondModule)
        for (int i = 0; i < mapInfo->winType.count(); i++)
            if (const auto row = rowAt(winList, i, winCondModule, winCondTable))
                row->Setup(i, mapInfo), row->object().active(true);
    if (starCondTable && starCondModule)
        for (int i = 0; i < mapInfo->starType.count(); i++)
            if (const auto row = rowAt(starList, i, starCondModule, starCondTable)) showStar(*row, i, mapInfo);
    retreatBtn->SetStateCustom(!mapInfo->cantRetreat);
    _isInitialize = true;
}

void BattleInfoPanel::UpdateTurn(int turn) {
    nowTurn->text(turn);
    object().active(true);
}

void BattleInfoPanel::RetreatBattle() {
    Close();
    TurnBaseBattleController::Instance->RetreatBattle();
}
