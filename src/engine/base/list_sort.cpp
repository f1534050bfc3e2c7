/*
 * Sorts positions instead of items: the result names, for each place, the position of the item
 * that belongs there. `compare` receives two positions and is negative when the first goes before
 * the second. Equal items keep their order, in the blocks as well as in the merges.
 */
#include "engine/base/list_sort.h"

#include <algorithm>
#include <numeric>

namespace {
using Compare = std::function<int(size_t, size_t)>;
constexpr size_t kBlock = 16;

void insertionSort(size_t* begin, size_t* end, const Compare& compare) {
    for (size_t* next = begin + 1; next < end; next++) {
        const size_t item = *next;
        size_t* at = next;
        // Stops at an equal item, so a later one never passes it.
        for (; at > begin && compare(item, at[-1]) < 0; at--) *at = at[-1];
        *at = item;
    }
}

// Of two sorted neighbours; a tie takes the left one.
void mergePair(const size_t* left, const size_t* middle, const size_t* end, size_t* out, const Compare& compare) {
    const size_t* right = middle;
    while (left < middle && right < end) *out++ = compare(*right, *left) < 0 ? *right++ : *left++;
    // At most one side has anything left here, and a left run without a neighbour is copied whole.
    std::copy(right, end, std::copy(left, middle, out));
}
}  // namespace

std::vector<size_t> sortedPositions(size_t count, const Compare& compare) {
    std::vector<size_t> order(count);
    std::iota(order.begin(), order.end(), size_t(0));
    if (count < 2) return order;

    // Blocks sorted by insertion, then merged in pairs until one is left.
    std::vector<size_t> merged(count);
    for (size_t at = 0; at < count; at += kBlock)
        insertionSort(&order[at], order.data() + std::min(at + kBlock, count), compare);
    // With 40 items the blocks hold 16, 16 and 8; width 16 merges them into 32 and 8, and width 32
    // into 40. The bounds by `count` make a missing right run empty.
    for (size_t width = kBlock; width < count; width *= 2) {
        for (size_t at = 0; at < count; at += 2 * width)
            mergePair(&order[at], order.data() + std::min(at + width, count),
                      order.data() + std::min(at + 2 * width, count), &merged[at], compare);
        // After each pass `order` holds the newest result again, however many passes there are.
        order.swap(merged);
    }
    return order;
}
