/*
 * Looks titles up by line and turns their number into extra space; titles_ must ascend by line for
 * the binary search.
 */
#include "ui/lists/recycle_titles.h"

#include <algorithm>

const RecycleTitles::Title* RecycleTitles::at(int line) const {
    const int i = indexOf(line);
    return i < count() ? &titles_[size_t(i)] : nullptr;
}

// Null too for a line that has no title itself, even if titles follow.
const RecycleTitles::Title* RecycleTitles::after(int line) const {
    const int i = indexOf(line) + 1;
    return i < count() ? &titles_[size_t(i)] : nullptr;
}

int RecycleTitles::indexOf(int line) const {
    return int(std::ranges::find(titles_, line, &Title::line) - titles_.begin());
}

float RecycleTitles::spaceBefore(int line) const {
    return space_ * float(std::ranges::upper_bound(titles_, line, {}, &Title::line) - titles_.begin());
}

float RecycleTitles::spaceWithin(float distance, float cellLength) const {
    for (int i = count(); i > 0; i--)
        if (cellLength * float(titles_[size_t(i - 1)].line) + space_ * float(i) <= distance) return space_ * float(i);
    return 0;
}
