/*
 * Takes the number of items in a line from a grid or table and then switches that container off.
 */
#include "ui/lists/ui_wrap_content_multi_row.h"

#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_table.h"

DEFINE_COMPONENT(UIWrapContentMultiRow)

void UIWrapContentMultiRow::onCreated() {
    if (!Grid) Grid = object().get<UIContainer>();
    // Replaces the RowNum of the template; perLine() turns 0 into 1.
    if (const auto* const grid = dynamic_cast<const UIGrid*>(Grid.get())) RowNum = grid->maxPerLine;
    if (const auto* const table = dynamic_cast<const UITable*>(Grid.get())) RowNum = table->columns;
    if (Grid) Grid->enabled(false);  // it would put the children back
}
