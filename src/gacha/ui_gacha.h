#pragma once
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/lists/base_scroll_view_object.h"

struct GachaInfo;

// A banner of the ferry.
class UIGacha : public BaseScrollViewObject {
    COMPONENT(UIGacha, BaseScrollViewObject)
public:
    SLOT(UITexture, smallImg);
    SLOT(UIDragScroll, dragViewer);
    OPERATION(SelectGacha)
    int id = -1;

    // Its place among the others, the first one last: those that can still be used come first.
    static Text uidOf(const GachaInfo& info);
    void Setup(const GachaInfo& info, Callback<int> clkCB);
    // Only the chosen one is bright and shows who is on board.
    void SetSelected(bool isSelected);
    void SelectGacha() { clkCB(id); }
    void LockMode(bool isLocked) { dragViewer->enabled(!isLocked); }

private:
    Callback<int> clkCB;
    Ref<Object> cache;  // who is on board
};
