/*
 * Sizes and places a bar by the share of a list's lines that is in view. Setup ties it to a scroll
 * view, Refresh then brings the line counts that decide its length, position and visibility, and
 * onLateFrame handles fading for bars shown while dragging.
 */
#include "ui/lists/ui_recycle_scroll_bar.h"

#include <algorithm>

#include "engine/frame/game_clock.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(UIRecycleScrollBar)

void UIRecycleScrollBar::Setup(Ref<UIScrollView> view) {
    // With both counts at 0 an OnlyIfNeeded bar stays hidden until Refresh brings real ones.
    dataArrangeNum = floorFillCount = 0;
    scrollView = view;
    applyVisibility();
}

void UIRecycleScrollBar::applyVisibility() {
    if (showScrollBars == ShowCondition::WhenDragging) return;
    const bool isShown = showScrollBars == ShowCondition::Always || floorFillCount < dataArrangeNum;
    barBG->object().active(isShown);
    bar->object().active(isShown);
}

void UIRecycleScrollBar::Refresh(int all, int fillCount, int dataIndex, int whole) {
    if (!bar) return;
    dataArrangeNum = all;
    floorFillCount = whole;
    applyVisibility();

    const bool isVertical = movement == Movement::Vertical;
    const float size = isVertical ? defaultSize.y : defaultSize.x;
    const float offset = all ? float(dataIndex) / float(all) * size : 0;
    const int length = all ? int(float(fillCount) / float(all) * size) : 0;
    if (isVertical)
        bar->height(length);
    else
        bar->width(length);
    const Vec3 way = isVertical ? Vec3(0, -offset) : Vec3(offset, 0);
    TweenPosition::Begin(bar->object(), GameClock::realFrameTime(), defaultPos + way);
}

// Fades the bar in while the list moves along it, and out again.
void UIRecycleScrollBar::onLateFrame() {
    if (showScrollBars != ShowCondition::WhenDragging || !bar || !scrollView) return;
    // Fully in after a sixth of a second, out after a third.
    constexpr float kIn = 6, kOut = -3;  // a second
    const bool shouldMove =
        movement == Movement::Vertical ? scrollView->shouldMoveVertically() : scrollView->shouldMoveHorizontally();
    const bool isMoving = shouldMove && scrollView->momentum().length() > 0.01f;
    const float alpha = std::clamp(bar->alpha() + GameClock::realFrameTime() * (isMoving ? kIn : kOut), 0.f, 1.f);
    if (alpha == bar->alpha()) return;
    bar->alpha(alpha);
    barBG->alpha(alpha);
}
