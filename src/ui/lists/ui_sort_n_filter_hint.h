#pragma once
#include <functional>

#include "engine/base/map.h"

// How a list is sorted and filtered at present.
struct UISortNFilterHint {
    Text displayType;  // the kind of list, such as "KnightMember"
    Text sortType;     // the chosen order, such as "LEVEL"

    // Gives a row's own value for a group of filters; -1 when it has none. values: the ones that are ticked.
    using GetCheckValueFunc = std::function<int(std::string_view group, const List<int>& values)>;

    // Whether a row passes in one of the groups; with isIntersection, in all of them, against each of their values.
    static bool CheckMatch(const Map<Text, List<int>>& matchList, const GetCheckValueFunc& GetCheckValue,
                           bool isIntersection);
    // The same for filters as texts, such as "RARE_3". Without any filter every row passes.
    static bool passes(const List<Text>& filterList, const GetCheckValueFunc& GetCheckValue, bool isIntersection);
};
