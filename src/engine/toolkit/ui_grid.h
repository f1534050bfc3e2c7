#pragma once
#include "engine/records/value_types.h"
#include "engine/toolkit/ui_container.h"

// Cells of one size.
class UIGrid : public UIContainer {
    COMPONENT(UIGrid, UIContainer)
public:
    enum class Flow { Rows, Columns };  // which of them are filled first; rows go down, columns to the right
    FIELD(Flow, flow) = Flow::Rows;
    FIELD(int, maxPerLine) = 0;  // 0: all in one, or as many as fit a scroll view that moves the other way
    FIELD(float, cellWidth) = 200;
    FIELD(float, cellHeight) = 200;
    // Where the middles of the outermost cells lie around the grid's own place: with 0, 1 the first cell is there.
    FIELD(Vec2, pivot) { 0, 1 };

    // As many as a full line has; 0: all.
    int perLine() const;

protected:
    void arrange(const List<Ref<Object>>& children) override;
};
