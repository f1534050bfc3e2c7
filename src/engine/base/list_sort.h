#pragma once
#include <functional>

#include "engine/base/list.h"

// The positions 0 to count - 1 in their new order; compare(i, j) is below 0 when i belongs before j.
std::vector<size_t> sortedPositions(size_t count, const std::function<int(size_t, size_t)>& compare);

// The one sort of the game. compare(a, b) gives a number below, equal to or above 0; ties keep their order. Comparisons
// that contradict themselves give some order, the same everywhere, and an error in one leaves the list as it was.
template <class T, class Compare>
void listSort(const List<T>& list, Compare compare) {
    const std::vector<T> before = list.items();
    const auto order =
        sortedPositions(before.size(), [&](size_t i, size_t j) { return compare(before[i], before[j]); });
    std::vector<T> sorted;
    sorted.reserve(before.size());
    for (const size_t i : order) sorted.push_back(before[i]);
    list.items() = std::move(sorted);
}
