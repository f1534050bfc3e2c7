#include "engine/toolkit/ui_drag_scroll.h"

#include <cmath>

#include "engine/input/touch.h"

DEFINE_COMPONENT(UIDragScroll)

void UIDragScroll::onPressed(bool isDown) {
    const Touch& touch = *Touch::current();
    if (!isDown && touch.finger != finger_) return;
    letGo();
    if (!isDown) return;
    finger_ = touch.finger;
    isChosen_ = touch.isDrag;  // it has stopped this one
    hold(object().getInParents<UIScrollView>());
}

void UIDragScroll::onDragged(Vec2 movement) {
    const Touch& touch = *Touch::current();
    if (!view_ || touch.finger != finger_) return;
    if (!std::exchange(isChosen_, true)) chooseView(touch.totalDrag);
    view_->drag(finger_, movement);
}

void UIDragScroll::hold(const Ref<UIScrollView>& view) {
    view_ = view;
    if (view_) view_->press(finger_, true);
}

void UIDragScroll::letGo() {
    if (const Ref<UIScrollView> view = std::exchange(view_, nullptr)) view->press(finger_, false);
}

bool UIDragScroll::wantsDrag() const {
    for (const Object* o = &object(); o; o = o->parent())
        if (const UIScrollView* const view = o->get<UIScrollView>(); view && view->isMovable()) return true;
    return false;
}

// Once for each drag, so that a finger that strays keeps its view.
void UIDragScroll::chooseView(Vec2 way) {
    const bool isSideways = std::fabs(way.x) > std::fabs(way.y);
    for (const Object* o = &view_->object(); o; o = o->parent()) {
        UIScrollView* const view = o->get<UIScrollView>();
        if (!view || !(isSideways ? view->shouldMoveHorizontally() : view->shouldMoveVertically())) continue;
        if (view == view_.get()) return;
        letGo();
        return hold(view);
    }
}
