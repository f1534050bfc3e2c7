#include "engine/toolkit/ui_grid.h"

#include <algorithm>

#include "engine/toolkit/spread_cells.h"

DEFINE_COMPONENT(UIGrid)

// The view whose width, or height, decides how many cells a line has.
static const UIScrollView* filledView(const UIGrid& grid) {
    const UIScrollView* const view = grid.maxPerLine > 0 ? nullptr : grid.object().getInParents<UIScrollView>();
    const bool inRows = grid.flow == UIGrid::Flow::Rows;
    return view && !(inRows ? view->canMoveHorizontally() : view->canMoveVertically()) ? view : nullptr;
}

int UIGrid::perLine() const {
    const UIScrollView* const view = filledView(*this);
    return view ? view->cellsPerLine({cellWidth, cellHeight}) : maxPerLine;
}

void UIGrid::arrange(const List<Ref<Object>>& children) {
    const int count = children.count(), full = this->perLine(), perLine = full > 0 ? std::min(full, count) : count;
    if (count == 0) return;
    const int lines = (count + perLine - 1) / perLine;
    const bool inRows = flow == Flow::Rows;
    const UIScrollView* const view = filledView(*this);
    const Vec2 cell = view ? spreadCells(*view, {cellWidth, cellHeight}) : Vec2{cellWidth, cellHeight};
    const float width = cell.x * float((inRows ? perLine : lines) - 1);
    const float height = cell.y * float((inRows ? lines : perLine) - 1);
    for (int i = 0; i < count; i++) {
        const int column = inRows ? i % perLine : i / perLine, row = inRows ? i / perLine : i % perLine;
        Object& child = *children[size_t(i)];
        child.position({cell.x * float(column) - width * pivot.x, height * (1 - pivot.y) - cell.y * float(row),
                        child.position().z});
    }
}
