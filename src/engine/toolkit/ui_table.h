#pragma once
#include "engine/records/value_types.h"
#include "engine/toolkit/ui_container.h"

// Rows and columns that are as large as what stands in them.
class UITable : public UIContainer {
    COMPONENT(UITable, UIContainer)
public:
    FIELD(int, columns) = 1;          // 0: all in one row
    FIELD(Vec2, padding);             // on each side of every cell
    FIELD(Vec2, pivot) { 0, 1 };      // of the whole table, around its own place
    FIELD(Vec2, cellPivot) { 0, 1 };  // where things stand in cells that are larger than they are

protected:
    void arrange(const List<Ref<Object>>& children) override;
};
