#include "engine/toolkit/wheel.h"

#include <algorithm>
#include <cmath>

#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_center_on_child.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_spring.h"

namespace {

UIScrollView* viewAround(const Ref<Object>& object, bool isSideways) {
    for (const Object* o = object.get(); o; o = o->parent())
        if (UIScrollView* const view = o->get<UIScrollView>();
            view && (isSideways ? view->shouldMoveHorizontally() : view->shouldMoveVertically()))
            return view;
    return nullptr;
}

// As much of a way as leaves the window full.
float within(float way, float low, float high, float windowLow, float windowHigh) {
    return std::clamp(way, std::min(0.f, windowHigh - high), std::max(0.f, windowLow - low));
}

// Not what lies in a view inside of this one.
UICenterOnChild* centeringIn(const UIScrollView& view) {
    UICenterOnChild* const found = view.object().getInChildren<UICenterOnChild>();
    return found && found->object().getInParents<UIScrollView>() == &view ? found : nullptr;
}

void scroll(UIScrollView& view, Vec2 way) {
    if (view.isDragged()) return;
    view.stopMomentum();
    if (UICenterOnChild* const centering = centeringIn(view)) {
        if (centering->nextPageThreshold > 0) return;  // whole pages have arrows
        view.moveRelative(way);
        return centering->recenter();
    }
    const Vec3 here = view.object().position();
    if (const UISpring* const spring = view.object().get<UISpring>()) way += (spring->to() - here).xy();
    const Rect content = view.bounds(), window = view.panel().clipArea();
    if (!view.endless)
        way = {within(way.x, content.x, content.right(), window.x, window.right()),
               within(way.y, content.y, content.top(), window.y, window.top())};
    constexpr float kStrength = 13;
    UISpring::begin(view.object(), here + way, kStrength);
}

}  // namespace

void turnWheel(Vec2 pixel, Vec2 notches) {
    constexpr float kNotch = 100;
    const Ref<Object> under = TouchArea::topmost(pixel).object;
    const Vec2 way = notches * -kNotch;
    const bool isSideways = std::fabs(way.x) > std::fabs(way.y);
    if (UIScrollView* const view = viewAround(under, isSideways))
        return scroll(*view, isSideways ? Vec2(way.x, 0) : Vec2(0, way.y));
    // Most wheels turn one way only, and so does a row.
    if (UIScrollView* const row = viewAround(under, true)) scroll(*row, {-way.y, 0});
}
