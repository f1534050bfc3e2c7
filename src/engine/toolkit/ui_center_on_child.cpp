#include "engine/toolkit/ui_center_on_child.h"

#include <algorithm>

#include "engine/input/touch.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_spring.h"
#include "engine/toolkit/ui_wrap_content.h"

DEFINE_COMPONENT(UICenterOnChild)

UIScrollView* UICenterOnChild::view() const { return object().getInParents<UIScrollView>(); }

void UICenterOnChild::onEnabled() {
    if (UIScrollView* v = view()) v->centering_ = this;
}

void UICenterOnChild::onDisabled() {
    UIScrollView* const v = view();
    if (v && v->centering_ == Ref(this)) v->centering_ = nullptr;
}

Vec2 UICenterOnChild::focus(const UIScrollView& v) const { return v.panel().clipArea().center(); }

void UICenterOnChild::recenter() {
    const UIScrollView* const v = view();
    if (!v) return;
    Layout::runEarly();
    // What will be there when the view has coasted on.
    const Vec2 middle = focus(*v) - v->coastingWay();
    const UIContainer* const container = object().get<UIContainer>();
    std::vector<Ref<Object>> shown;
    for (const Ref<Object>& child : container ? container->childList() : List<Ref<Object>>()) shown.push_back(child);
    if (!container)
        for (Object* child : object().children())
            if (child->active() && !child->isLeaving()) shown.emplace_back(child);
    const auto distance = [&](const Ref<Object>& o) {
        return (o->matrixIn(v->object()).origin.xy() - middle).length();
    };
    const auto nearest = std::ranges::min_element(shown, {}, distance);
    centerOn(nearest == shown.end() ? nullptr : neighbour(*v, shown, size_t(nearest - shown.begin())));
}

// The child itself, or the next one the way the finger went.
Ref<Object> UICenterOnChild::neighbour(const UIScrollView& v, const std::vector<Ref<Object>>& shown, size_t at) const {
    const Touch* const touch = nextPageThreshold > 0 && shown[at] == centered_ ? Touch::current() : nullptr;
    if (!touch) return shown[at];
    const Vec2 way = touch->totalDrag;
    const float length = !v.canMoveVertically() ? way.x : !v.canMoveHorizontally() ? -way.y : way.length();
    const bool goesRound = object().get<UIWrapContent>();
    if (length > nextPageThreshold) return at > 0 ? shown[at - 1] : goesRound ? shown.back() : shown.front();
    if (length < -nextPageThreshold)
        return at + 1 < shown.size() ? shown[at + 1] : goesRound ? shown.front() : shown.back();
    return shown[at];
}

void UICenterOnChild::centerOn(Ref<Object> child) {
    UIScrollView* const v = view();
    centered_ = v ? child : nullptr;
    if (centered_) {
        Layout::runEarly();
        Vec2 way = focus(*v) - reachable(*v, child->matrixIn(v->object()).origin.xy());
        if (!v->canMoveHorizontally()) way.x = 0;
        if (!v->canMoveVertically()) way.y = 0;
        v->stopMomentum();
        UISpring::begin(v->object(), v->object().position() + way, springStrength).onFinished = onFinished;
    }
    onCenter(centered_);
}
