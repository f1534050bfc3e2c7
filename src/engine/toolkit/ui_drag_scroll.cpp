#include "engine/toolkit/ui_drag_scroll.h"

#include <cmath>

#include "engine/input/touch.h"

DEFINE_COMPONENT(UIDragScroll)

void UIDragScroll::onPressed(bool isDown) {
    isChosen_ = false;
    const Ref<UIScrollView> scrolled =
        std::exchange(pressed_, isDown ? object().getInParents<UIScrollView>() : nullptr);
    if (isDown && pressed_) pressed_->press(true);
    if (!isDown && scrolled) scrolled->press(false);
}

void UIDragScroll::onDragged(Vec2 movement) {
    if (!pressed_) return;
    if (!std::exchange(isChosen_, true)) chooseView(Touch::current() ? Touch::current()->totalDrag : movement);
    pressed_->drag(movement);
}

// Once for each drag, so that a finger that strays keeps its view.
void UIDragScroll::chooseView(Vec2 way) {
    const bool isSideways = std::fabs(way.x) > std::fabs(way.y);
    for (const Object* o = &pressed_->object(); o; o = o->parent()) {
        UIScrollView* const view = o->get<UIScrollView>();
        if (!view || !(isSideways ? view->shouldMoveHorizontally() : view->shouldMoveVertically())) continue;
        if (view == pressed_.get()) return;
        pressed_->press(false);
        pressed_ = view;
        return view->press(true);
    }
}
