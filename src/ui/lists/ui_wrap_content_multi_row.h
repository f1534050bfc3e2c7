#pragma once
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_wrap_content.h"

// Wrap-around content with several items in a line.
class UIWrapContentMultiRow : public UIWrapContent {
    COMPONENT(UIWrapContentMultiRow, UIWrapContent)
public:
    FIELD(int, RowNum) = 3;   // items in a line
    SLOT(UIContainer, Grid);  // a grid or table that tells it instead; left out, the one beside this

protected:
    int perLine() const override { return std::max(1, RowNum); }
    void onCreated() override;
};
