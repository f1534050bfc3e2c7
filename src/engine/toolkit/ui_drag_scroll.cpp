#include "engine/toolkit/ui_drag_scroll.h"

DEFINE_COMPONENT(UIDragScroll)

void UIDragScroll::onPressed(bool isDown) {
    const Ref<UIScrollView> scrolled =
        std::exchange(pressed_, isDown ? object().getInParents<UIScrollView>() : nullptr);
    if (isDown && pressed_) pressed_->press(true);
    if (!isDown && scrolled) scrolled->press(false);
}

void UIDragScroll::onDragged(Vec2 movement) {
    if (pressed_) pressed_->drag(movement);
}
