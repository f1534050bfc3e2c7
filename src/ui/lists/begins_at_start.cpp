/*
 * Compares content and window sizes in each late frame and resets the scroll position only after a
 * change, so scrolling in between is kept.
 */
#include "ui/lists/begins_at_start.h"

#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(BeginsAtStart)

void BeginsAtStart::onLateFrame() {
    UIScrollView& view = componentOf<UIScrollView>(object());
    const Vec2 content = view.bounds().size(), window = view.panel().clipSize();
    if (content == content_ && window == window_) return;
    content_ = content, window_ = window;
    view.resetPosition();
}
