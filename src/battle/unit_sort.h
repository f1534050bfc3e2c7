#pragma once
#include "battle/battle_unit_data.h"
#include "engine/base/list_sort.h"

// Battles are run again on other devices, so the order of ties is part of their rules: three units change places where
// the comparison of (1, 2), (1, 3) and (2, 3) says so, which can turn ties round; all other lists keep them.
template <class Compare>
void unitSort(const List<Ref<BattleUnitData>>& units, Compare compare) {
    if (units.size() != 3) return listSort(units, compare);
    const auto order = [&](size_t left, size_t right) {
        if (compare(units[left], units[right]) > 0) std::swap(units[left], units[right]);
    };
    order(0, 1), order(0, 2), order(1, 2);
}
