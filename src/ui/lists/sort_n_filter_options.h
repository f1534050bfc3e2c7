#pragma once
#include "engine/base/list.h"
#include "engine/base/text.h"

enum class SortOrder { NONE, ASCENDING, DESCENDING };

// What a kind of list (DisplayTypeData) can be sorted and filtered by. The sort that it begins with is the first one.
struct SortNFilterOptions {
    List<Text> sorts;
    List<Text> filters;  // such as "RARE_3"
    SortOrder order = SortOrder::NONE;

    // Nothing for kinds that cannot be sorted.
    static SortNFilterOptions of(std::string_view displayType);
    // Under which name the player's choice is kept: lists that show the same things share it.
    static std::string saveKey(std::string_view displayType);
};
