/*
 * Shows a number as that many active children, copying the first where there are too few and
 * hiding any surplus for later use.
 */
#include "engine/toolkit/ui_tally.h"

#include <algorithm>

#include "engine/scene/object.h"

DEFINE_COMPONENT(UITally)

void UITally::count(int count) {
    count_ = std::max(0, count);
    // While inactive it only keeps the number; onEnabled() shows it.
    if (object().isActiveInScene()) show();
}

void UITally::show() const {
    const Object& row = object();
    if (row.childCount() == 0) return;
    while (row.childCount() < count_) row.child(0).copy(object());
    for (int i = 0; i < row.childCount(); i++) row.child(i).active(i < count_);
}
