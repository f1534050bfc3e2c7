#include "ui/lists/ui_sort_n_filter_hint.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

bool UISortNFilterHint::CheckMatch(const Map<Text, List<int>>& matchList, const GetCheckValueFunc& GetCheckValue,
                                   bool isIntersection) {
    for (const auto& [group, values] : matchList) {
        const int value = GetCheckValue(group, values);
        if (!isIntersection && values.contains(value)) return true;
        if (isIntersection && values.any([&](int wanted) { return wanted != value; })) return false;
    }
    return isIntersection;
}

bool UISortNFilterHint::passes(const List<Text>& filterList, const GetCheckValueFunc& GetCheckValue,
                               bool isIntersection) {
    Map<Text, List<int>> groups;
    for (size_t i = 0; i < filterList.size(); i++) {
        const List<Text> parts = split(filterList[i], "_");
        int value = 0;
        if (parts.size() < 2 || !parseNumber(parts[1], value)) {
            logWarning(format("Cannot parse filter key into int (idx:{0}, content:{1})", i, filterList[i]));
            continue;
        }
        const List<int>& values = groups[parts[0]];
        if (!values.contains(value)) values.add(value);
    }
    return groups.empty() || CheckMatch(groups, GetCheckValue, isIntersection);
}
