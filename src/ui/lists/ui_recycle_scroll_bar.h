#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_sprite.h"

// Shows which part of a long list is in view.
class UIRecycleScrollBar : public Component {
    COMPONENT(UIRecycleScrollBar, Component)
public:
    enum class Movement { Horizontal, Vertical };
    enum class ShowCondition { Always, OnlyIfNeeded, WhenDragging };

    FIELD(Movement, movement) = Movement::Vertical;
    FIELD(ShowCondition, showScrollBars) = ShowCondition::OnlyIfNeeded;
    SLOT(UISprite, barBG);
    SLOT(UISprite, bar);
    FIELD(Vec3, defaultPos);
    FIELD(Vec2, defaultSize);

    void Setup(Ref<UIScrollView> scrollView);
    // In lines of the list: all, those that cover the view, the first visible one, those that fit in the view.
    void Refresh(int dataArrangeNum, int fillCount, int dataIndex, int floorFillCount);

protected:
    void onLateFrame() override;

private:
    void applyVisibility();

    Ref<UIScrollView> scrollView;
    int dataArrangeNum = 0, floorFillCount = 0;
};
