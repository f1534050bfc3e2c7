/*
 * Moves a carousel by one of two routes. When the centering component reports an object, its index
 * is looked up in the grid and passed on to the owner; the buttons go through AutoMove, which sets
 * the index first and then runs a tween. Both routes stop a running tween and update the two
 * buttons from activeIndex and totalSize, so SetTotal has to come before them.
 */
#include "ui/lists/ui_center_on.h"

#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(UICenterOn)

void UICenterOn::onEnabled() {
    if (!centerController->onCenter)
        centerController->onCenter = On(this, [this](Ref<Object> o) { AnimateCallbackWhenCenterOn(o); });
    // Reads finished when it is called, so SetMoveCallback may come later.
    if (!centerController->onFinished) centerController->onFinished = On(this, [this] { finished(); });
    lastBtn->object().active(true);
    nextBtn->object().active(true);
}

void UICenterOn::onDisabled() {
    lastBtn->object().active(false);
    nextBtn->object().active(false);
}

void UICenterOn::SetMoveCallback(Callback<int> centerCB, Callback<> finishedCB) {
    if (!centerController) return;
    center = std::move(centerCB);
    finished = std::move(finishedCB);
}

void UICenterOn::onFrame() {
    const UIScrollView* const view = panel ? panel->object().get<UIScrollView>() : nullptr;
    // The player's drag takes precedence over a running tween.
    if (view && view->isDragged()) tweenSequence.stop();
}

void UICenterOn::AnimateCallbackWhenCenterOn(Ref<Object> centeredObject) {
    if (!centeredObject) return;
    tweenSequence.stop();
    activeIndex = -1;
    const List<Ref<Object>> items = grid->childList();
    // Matched by name. Running backwards without a break lets the first of equal names win;
    // without a match the index stays -1.
    for (int i = items.count(); i-- > 0;)
        if (items[size_t(i)]->name() == centeredObject->name()) activeIndex = i;
    center(activeIndex);
    UpdateLastNextBtn();
}

void UICenterOn::UpdateLastNextBtn() {
    lastBtn->object().active(activeIndex > 0);
    nextBtn->object().active(activeIndex != -1 && activeIndex + 1 != totalSize);
}

void UICenterOn::AutoMove(int direction, bool isAtOnce) {
    const int to = activeIndex + direction;
    if (to < 0 || to >= totalSize) return;
    tweenSequence.stop();
    activeIndex = to;
    UpdateLastNextBtn();

    const float seconds = isAtOnce ? 0 : movingSpeed;
    UIScrollView* const view = panel->object().get<UIScrollView>();
    if (view) view->stopSpring(), view->stopMomentum();  // of a drag before
    const Ref<UIScrollBar> bar = !view                         ? nullptr
                                 : view->canMoveHorizontally() ? Ref<UIScrollBar>(view->horizontalBar)
                                                               : Ref<UIScrollBar>(view->verticalBar);
    if (bar) {
        // A single item has nowhere to go and would make the division below 0 / 0.
        if (totalSize <= 1) return;
        const auto value = [](UIScrollBar& b, auto... v) { return b.value(v...); };
        tweenSequence.append(Motion::of(*bar, value, float(to) / float(totalSize - 1), seconds).with(movingEase));
        return;
    }
    // The panel and its clip offset move in opposite directions, so the window stays put while the
    // content slides: item 2 with cells of 300 ends at -600 and 600.
    const float way = grid->cellWidth * float(to);
    const auto offset = [](UIPanel& p, auto... v) { return p.clipOffset(v...); };
    tweenSequence
        .append(Motion::position(panel->object(), {-way, panel->object().position().y}, seconds).with(movingEase))
        .join(Motion::of(*panel, offset, Vec2{way, panel->clipOffset().y}, seconds).with(movingEase));
}
