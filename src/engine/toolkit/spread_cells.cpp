/*
 * Widens cells across the way a view scrolls, so that a line fills its window.
 */
#include "engine/toolkit/spread_cells.h"

#include <algorithm>

#include "engine/toolkit/ui_panel.h"

Vec2 spreadCells(const UIScrollView& view, Vec2 cell, int perLine) {
    const Vec2 window = view.panel().clipSize();
    const float count = float(perLine > 0 ? perLine : view.cellsPerLine(cell));
    constexpr float kWidest = 1.5f;  // a few stay together
    // Three cells of 100 get 120 each in a room of 360, but only 150 in one of 600.
    const auto share = [&](float room, float own) { return std::clamp(room / count, own, own * kWidest); };
    if (view.movement == UIScrollView::Movement::Horizontal) return {cell.x, share(window.y, cell.y)};
    return {share(window.x, cell.x), cell.y};
}
