/*
 * Two ways to decide where the nearest child comes to rest, both in the view's coordinates.
 */
#include "ui/lists/ui_focus_on_child.h"

#include <algorithm>

#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(UIFocusOnChild)
DEFINE_COMPONENT(UICenterOnChildLite)

Vec2 UIFocusOnChild::focus(const UIScrollView& view) const {
    return view.object().worldMatrix().inverse().point(panelCenter).xy();
}

Vec2 UICenterOnChildLite::reachable(const UIScrollView& view, Vec2 place) const {
    const Vec2 limit = (view.bounds().size() - view.panel().clipSize()) / 2;
    // For content smaller than the window, limit is negative and the outer max yields -limit;
    // std::clamp would be undefined.
    return {std::max(std::min(place.x, limit.x), -limit.x), std::max(std::min(place.y, limit.y), -limit.y)};
}
