/*
 * Places children in a grid whose columns are as wide as their widest child and whose rows are as
 * high as their tallest. A first pass measures, a second one places from the upper left corner.
 */
#include "engine/toolkit/ui_table.h"

#include <numeric>

#include "engine/toolkit/bounds.h"

DEFINE_COMPONENT(UITable)

void UITable::arrange(const List<Ref<Object>>& children) {
    // At least one per row, so that the divisions below also hold for an empty list.
    const size_t count = children.size(), perRow = columns > 0 ? size_t(columns) : std::max<size_t>(count, 1);
    std::vector<Rect> areas;  // around the child's own place
    // Seven children at three per row need (7 + 2) / 3 = 3 rows.
    std::vector<float> widths(std::min(perRow, count)), heights((count + perRow - 1) / perRow);
    for (size_t i = 0; i < count; i++) {
        const Object& child = *children[i];
        Rect area = boundsOf(child, object()).value_or(Rect::around(child.position().xy(), {}));
        // Without the child's present position in it, the measure stays the same when the table is
        // arranged again.
        area.x -= child.position().x;
        area.y -= child.position().y;
        areas.push_back(area);
        widths[i % perRow] = std::max(widths[i % perRow], area.width + 2 * padding.x);
        heights[i / perRow] = std::max(heights[i / perRow], area.height + 2 * padding.y);
    }
    const float left = -pivot.x * std::accumulate(widths.begin(), widths.end(), 0.f);
    float top = (1 - pivot.y) * std::accumulate(heights.begin(), heights.end(), 0.f), x = left;
    for (size_t i = 0; i < count; i++) {
        const size_t column = i % perRow, row = i / perRow;
        if (column == 0) x = left;
        const Rect& a = areas[i];
        const Vec2 room{widths[column] - 2 * padding.x - a.width, heights[row] - 2 * padding.y - a.height};
        Object& child = *children[i];
        // Subtracting the area's own start puts the child's edge, not its origin, at the cell's
        // padding: an area starting at -50 moves the child 50 to the right.
        child.position({x + padding.x + room.x * cellPivot.x - a.x,
                        top - padding.y - room.y * (1 - cellPivot.y) - a.top(), child.position().z});
        x += widths[column];
        if (column + 1 == perRow) top -= heights[row];
    }
}
