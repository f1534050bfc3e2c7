#include "engine/toolkit/spread_cells.h"

#include <algorithm>

#include "engine/toolkit/ui_panel.h"

Vec2 spreadCells(const UIScrollView& view, Vec2 cell, int perLine) {
    const Vec2 window = view.panel().clipSize();
    const float count = float(perLine > 0 ? perLine : view.cellsPerLine(cell));
    if (view.movement == UIScrollView::Movement::Horizontal) return {cell.x, std::max(cell.y, window.y / count)};
    return {std::max(cell.x, window.x / count), cell.y};
}
