#include "engine/toolkit/ui_grid.h"

#include <algorithm>

#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(UIGrid)

int UIGrid::perLine() const {
    const UIScrollView* const view = maxPerLine > 0 ? nullptr : object().getInParents<UIScrollView>();
    if (!view || (flow == Flow::Rows ? view->canMoveHorizontally() : view->canMoveVertically())) return maxPerLine;
    return view->cellsPerLine({cellWidth, cellHeight});
}

void UIGrid::arrange(const List<Ref<Object>>& children) {
    const int count = children.count(), full = this->perLine(), perLine = full > 0 ? std::min(full, count) : count;
    if (count == 0) return;
    const int lines = (count + perLine - 1) / perLine;
    const bool inRows = flow == Flow::Rows;
    const float width = cellWidth * float((inRows ? perLine : lines) - 1);
    const float height = cellHeight * float((inRows ? lines : perLine) - 1);
    for (int i = 0; i < count; i++) {
        const int column = inRows ? i % perLine : i / perLine, row = inRows ? i / perLine : i % perLine;
        Object& child = *children[size_t(i)];
        child.position({cellWidth * float(column) - width * pivot.x, height * (1 - pivot.y) - cellHeight * float(row),
                        child.position().z});
    }
}
