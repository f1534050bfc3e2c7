/*
 * Compares listSort with std::sort and then gives it comparisons that contradict themselves or
 * throw. Equal items must keep their order, and no item may be lost whatever the comparison
 * answers.
 */
#include "engine/base/list_sort.h"

#include <gtest/gtest.h>

#include <string>

namespace {
// Letters compare by value, the digit behind them only tells equal ones apart.
std::string sorted(const List<std::string>& list) {
    listSort(list, [](const std::string& a, const std::string& b) { return a[0] - b[0]; });
    std::string out;
    for (const std::string& item : list) out += item + " ";
    return out;
}

TEST(ListSortTest, keepsTiesInOrder) {
    EXPECT_EQ(sorted({}), "");
    EXPECT_EQ(sorted({"b1", "b2", "a1"}), "a1 b1 b2 ");
    for (const size_t count : {1u, 2u, 3u, 4u, 16u, 17u, 32u, 33u, 100u, 5000u}) {
        std::vector<std::pair<int, size_t>> items;
        // The keys repeat every 13 items, and the position is the second half of the pair. Sorting
        // whole pairs therefore gives exactly the order that a stable sort by key must reach.
        for (size_t i = 0; i < count; i++) items.emplace_back(int(i * 7919 % 13), i);
        const List<std::pair<int, size_t>> list(items);
        listSort(list, [](const auto& a, const auto& b) { return a.first - b.first; });
        std::sort(items.begin(), items.end());
        EXPECT_EQ(list.items(), items) << count;
    }
}

TEST(ListSortTest, bearsContradictionsAndErrors) {
    // Stone, paper, scissors: the order follows from the procedure alone (worked out in python).
    List<int> circle{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    const auto beats = [](int a, int b) {
        const int d = (a % 3 - b % 3 + 3) % 3;
        return d == 0 ? 0 : d == 1 ? -1 : 1;
    };
    listSort(circle, beats);
    EXPECT_EQ(circle.items(), (std::vector<int>{1, 0, 3, 2, 5, 4, 7, 6, 9, 8}));

    List<int> list;
    for (int i = 0; i < 1000; i++) list.add(i);
    // The answers run 0, 1, -1 in a circle whatever the items are, so no order can be expected,
    // only that all 1000 numbers are still there.
    listSort(list, [n = 0](int, int) mutable { return ++n % 3 - 1; });
    std::vector<int> all = list.items();
    std::sort(all.begin(), all.end());
    for (int i = 0; i < 1000; i++) ASSERT_EQ(all[size_t(i)], i);

    List<int> kept{3, 1, 2, 0};
    EXPECT_THROW(listSort(kept, [](int a, int b) { return b == 2 ? throw GameError("gone") : a - b; }), GameError);
    // An error from the comparison must leave the list as it was, not half sorted.
    EXPECT_EQ(kept.items(), (std::vector<int>{3, 1, 2, 0}));
}
}  // namespace
