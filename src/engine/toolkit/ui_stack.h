#pragma once
#include "engine/toolkit/ui_widget.h"

// Places the widgets of its children in a row or column. Hidden ones and empty stacks take no place; neither do
// anchored ones, which serve as a background: it hides with the last of the others. Without a size of its own the stack
// fits what it holds.
class UIStack : public UIWidget {
    COMPONENT(UIStack, UIWidget)
public:
    enum class Flow { Row, Column };
    enum class Align { Start, Center, End };  // Start is left and top

    FIELD(Flow, flow) = Flow::Column;
    FIELD(float, gap) = 0;
    FIELD(bool, wraps) = false;           // of a row: what has no room left goes on in the next line
    FIELD(Vec2, padding);                 // at the sides, above and below
    FIELD(Align, align) = Align::Center;  // across the flow
    FIELD(Align, pack) = Align::Center;   // along it, where there is room left

protected:
    int naturalWidth() const override;
    int naturalHeight() const override;
    bool arranges() const override { return true; }
    void arrange() override;

private:
    using Widgets = std::vector<UIWidget*>;
    Widgets inside() const;
    std::vector<Widgets> lines(const Widgets& all) const;
    void showBackground(bool on) const;
    bool isEmpty() const { return !hasGivenSize() && stretch() == 0 && inside().empty(); }
    static bool givesWay(UIWidget& w);
    void layWidths(const Widgets& all) const;
    void layHeights(const Widgets& all) const;
    void place(const Widgets& line, const Rect& room) const;

    uint32_t arrangedAt_ = 0;  // how many changes there had been inside
};
