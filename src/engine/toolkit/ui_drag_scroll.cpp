#include "engine/toolkit/ui_drag_scroll.h"

DEFINE_COMPONENT(UIDragScroll)

UIScrollView* UIDragScroll::view() const {
    return scrollView ? scrollView.get() : object().getInParents<UIScrollView>();
}

void UIDragScroll::onPressed(bool isDown) {
    const Ref<UIScrollView> scrolled = std::exchange(pressed_, isDown ? view() : nullptr);
    if (isDown && pressed_) pressed_->press(true);
    if (!isDown && scrolled) scrolled->press(false);
}

void UIDragScroll::onDragged(Vec2 movement) {
    if (pressed_) pressed_->drag(movement);
}
