#pragma once
#include <algorithm>

#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/text/compare.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

// A thing as a list shows it.
template <class T>
struct Listed {
    Shared<T> thing;
    Text uid;           // of its row: lists that sort by it keep the order
    double value = -1;  // the number that it is sorted by, to be shown beside it; -1: none
};

// Things whose rows are in the table, in the player's order.
template <class Table, class T>
List<Listed<T>> inOrder(const Table& table, const List<Shared<T>>& things, const UISortNFilterHint& sorting) {
    List<Listed<T>> rows = kEmpty;
    for (int i = 0; i < things.count(); i++) {
        Listed<T> row{things[size_t(i)], ""};
        row.uid = table.GetDataInfo(row.thing->id)->GetSortUID(sorting.sortType, i, row.thing, row.value);
        rows.add(std::move(row));
    }
    const bool isAscending = sorting.order == SortOrder::ASCENDING;
    std::ranges::sort(rows.items(), [isAscending](const Listed<T>& a, const Listed<T>& b) {
        const int order = compareText(a.uid, b.uid);
        return isAscending ? order < 0 : order > 0;
    });
    return rows;
}

// What passes the player's filters. Their dialog counts in the same way what others would leave.
template <class Pass>
auto filtered(const Pass& passing, UISortNFilterHint& sorting) {
    sorting.countWith = [passing](const auto& filters, bool mustMatchAll) {
        return passing(filters, mustMatchAll).count();
    };
    return passing(sorting.filterList, sorting.isIntersection);
}

// Those that pass the player's filters, in the player's order.
//
//   listed(*EquipmentData::GetInstance(), pieces, *sorting)
template <class Table, class T>
List<Listed<T>> listed(const Table& table, const List<Shared<T>>& all, UISortNFilterHint& sorting) {
    const auto passing = [&table, all](const List<Text>& filters, bool mustMatchAll) {
        List<Shared<T>> left = kEmpty;
        for (const Shared<T>& thing : all) {
            const auto info = thing ? table.GetDataInfo(thing->id) : nullptr;
            if (info && info->CanDisplay(filters, thing, mustMatchAll)) left.add(thing);
        }
        return left;
    };
    return inOrder(table, filtered(passing, sorting), sorting);
}
