#include "engine/toolkit/ui_center_on_child.h"

#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_spring.h"

DEFINE_COMPONENT(UICenterOnChild)

UIScrollView* UICenterOnChild::view() const { return object().getInParents<UIScrollView>(); }

void UICenterOnChild::onEnabled() {
    if (UIScrollView* v = view()) v->centering_ = this;
}

void UICenterOnChild::onDisabled() {
    UIScrollView* const v = view();
    if (v && v->centering_ == Ref(this)) v->centering_ = nullptr;
}

void UICenterOnChild::recenter() {
    const UIScrollView* const v = view();
    if (!v) return;
    Layout::runEarly();
    // Where the middle of the window will be when the view has coasted on.
    const Vec2 middle = v->panel().clipArea().center() - v->coastingWay();
    Ref<Object> nearest;
    float smallest = 0;
    for (Object* child : object().children()) {
        if (!child->active() || child->isLeaving()) continue;
        const float distance = (child->matrixIn(v->object()).origin.xy() - middle).length();
        if (nearest && distance >= smallest) continue;
        nearest = child;
        smallest = distance;
    }
    centerOn(nearest);
}

void UICenterOnChild::centerOn(Ref<Object> child) {
    UIScrollView* const v = view();
    centered_ = v ? child : nullptr;
    if (centered_) {
        Layout::runEarly();
        Vec2 way = v->panel().clipArea().center() - child->matrixIn(v->object()).origin.xy();
        if (!v->canMoveHorizontally()) way.x = 0;
        if (!v->canMoveVertically()) way.y = 0;
        v->stopMomentum();
        UISpring::begin(v->object(), v->object().position() + way, springStrength).onFinished = onFinished;
    }
    onCenter(centered_);
}
