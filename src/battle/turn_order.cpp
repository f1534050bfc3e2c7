/*
 * Keeps the order in which units act and tells when a side is beaten. SortAGI orders the given
 * list in place and can copy it into the queue Sorted, from which takeNext draws; sortQueueAgain
 * orders just those still waiting.
 */
#include <unordered_map>

#include "battle/turn_base_battle_controller.h"
#include "battle/unit_sort.h"
#include "masterdata/config_data.h"

void TurnBaseBattleController::SortAGI(const List<Unit>& listUnit, bool updateQueue) {
    std::unordered_map<const BattleUnitData*, double> speeds;
    // Speeds are read once beforehand, so that a comparison sees the same value however often a
    // unit is compared.
    for (const Unit& unit : listUnit) speeds[unit.get()] = unit->final_agi();
    unitSort(listUnit, [&](const Unit& a, const Unit& b) {
        const double first = speeds[a.get()], second = speeds[b.get()];
        const int slower = first < second ? 1 : first > second ? -1 : 0;
        return isActionReverse ? -slower : slower;
    });
    if (updateQueue) Sorted.assign(listUnit.items().begin(), listUnit.items().end());
}

void TurnBaseBattleController::sortQueueAgain() {
    SortAGI(List<Unit>(std::vector<Unit>(Sorted.begin(), Sorted.end())), true);
}

TurnBaseBattleController::Unit TurnBaseBattleController::takeNext() {
    // The queue must not be empty: callers test that first.
    currentUnitData = Sorted.front();
    Sorted.pop_front();
    return currentUnitData;
}

int TurnBaseBattleController::passivePhaseSortAgi() {
    // Below 0 means not read yet; the setting is then kept.
    if (_passivePhaseSortAgi < 0)
        _passivePhaseSortAgi = ConfigIntData::GetInstance()->GetConfig("x_passive_phase_sortagi_controller");
    return _passivePhaseSortAgi;
}

bool TurnBaseBattleController::IsAllDead(int force) const {
    const auto alive = [&](auto test) {
        return ListUnitData.any([&](const Unit& u) { return u->Team == force && u->hp > 0 && test(*u); });
    };
    if (!IsGVG) return !alive([](const BattleUnitData&) { return true; });
    const auto aliveIn = [&](int battle) {
        return alive([=](const BattleUnitData& unit) { return unit.battle_id == battle; });
    };
    // In a series, a side with units left for the next battle is not beaten: during battle 1,
    // those of battle 2 count as well.
    return !aliveIn(CurrentGVGIndex) && !aliveIn(CurrentGVGIndex + 1);
}
