#pragma once
#include "core/caption.h"
#include "masterdata/ability_status.h"

// The texts by which lists of cards, equipment and items are sorted. The caption pads numbers to a fixed width.
template <class Value, class Second>
std::string sortKey(const Value& value, const Second& second) {
    return format(Caption::Get("2_lobby_sort_format_8_8"), value, second);
}

// Lists sorted by battle power or by one of the stats ("BP", "ATK", "CRIRATE" ...), and the number that they then show.
bool isSortedByStat(std::string_view sortType);
double statSortValue(std::string_view sortType, const AbilityStatus::ForDouble& stats);
