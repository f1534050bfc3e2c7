/*
 * Gathers one upright rectangle around the widgets of a tree. addTree takes in the enabled
 * components of an object and addChildren goes down to its active children, multiplying their
 * matrices on the way. The sum they share stays empty until a first rectangle is added.
 */
#include "engine/toolkit/bounds.h"

#include <algorithm>

#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"

namespace {

// A turned area may have its extremes at any corner, so all four are placed before the least and
// greatest are taken.
void add(const Rect& area, const Affine& place, std::optional<Rect>& sum) {
    const Vec2 corners[] = {place.point(area.low()), place.point({area.x, area.top()}), place.point(area.high()),
                            place.point({area.right(), area.y})};
    const auto [left, right] = std::ranges::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::ranges::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    const Rect r = Rect::between({left, bottom}, {right, top});
    sum = sum ? sum->joined(r) : r;
}

void addChildren(const Object& o, const Affine& place, std::optional<Rect>& sum);

void addTree(const Object& o, const Affine& place, std::optional<Rect>& sum) {
    for (const auto& c : o.components()) {
        if (!c->enabled()) continue;
        // Returning here leaves out the children as well.
        if (const auto* panel = c->as<UIPanel>(); panel && panel->clips()) return add(panel->clipArea(), place, sum);
        if (const auto* widget = c->as<UIWidget>()) add(widget->area(), place, sum);
    }
    addChildren(o, place, sum);
}

void addChildren(const Object& o, const Affine& place, std::optional<Rect>& sum) {
    for (const Object* child : o.children())
        if (child->active() && !child->isLeaving()) addTree(*child, place * child->localMatrix().flat(), sum);
}

}  // namespace

std::optional<Rect> boundsOf(const Object& tree, const Object& space) {
    std::optional<Rect> sum;
    addTree(tree, tree.matrixIn(space).flat(), sum);
    return sum;
}

std::optional<Rect> boundsInside(const Object& object) {
    std::optional<Rect> sum;
    // Begins at the children, so the object's own widget and place do not count.
    addChildren(object, {}, sum);
    return sum;
}
