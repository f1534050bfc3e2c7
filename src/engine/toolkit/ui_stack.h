#pragma once
#include "engine/toolkit/ui_widget.h"

// Places the widgets of its children in a row or column. Hidden ones and empty stacks take no place; neither do
// anchored ones, which may serve as a background. Without a size of its own it fits what it holds.
class UIStack : public UIWidget {
    COMPONENT(UIStack, UIWidget)
public:
    enum class Flow { Row, Column };
    enum class Align { Start, Center, End };  // Start is left and top

    FIELD(Flow, flow) = Flow::Column;
    FIELD(float, gap) = 0;
    FIELD(Vec2, padding);                 // at the sides, above and below
    FIELD(Align, align) = Align::Center;  // across the flow
    FIELD(Align, pack) = Align::Center;   // along it, where there is room left

protected:
    int naturalWidth() const override;
    int naturalHeight() const override;
    bool arranges() const override { return true; }
    void arrange() override;

private:
    std::vector<UIWidget*> inside() const;
    bool isEmpty() const { return !hasGivenSize() && stretch() == 0 && inside().empty(); }
    void layWidths(const std::vector<UIWidget*>& all) const;
    void layHeights(const std::vector<UIWidget*>& all) const;
};
