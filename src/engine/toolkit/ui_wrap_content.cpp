#include "engine/toolkit/ui_wrap_content.h"

#include <cmath>

#include "engine/input/touch.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(UIWrapContent)

void UIWrapContent::onFirstFrame() {
    sortByMovement();
    if (!view_) return;
    wrap(true);
    view_->panel().onClipMove += On(this, [this](Ref<UIPanel>) { wrap(false); });
}

void UIWrapContent::sortByMovement() {
    view_ = object().getInParents<UIScrollView>();
    if (!view_) return;
    children_.clear();
    for (Object* child : object().children())
        if (!child->isLeaving() && (child->active() || !skipsHidden)) children_.emplace_back(child);
    resetPositions();
}

void UIWrapContent::resetPositions() {
    const bool isSideways = view_->movement == UIScrollView::Movement::Horizontal;
    for (int i = 0; i < int(children_.size()); i++) {
        const int column = isSideways ? i : i % perLine(), row = isSideways ? 0 : i / perLine();
        children_[size_t(i)]->position(Vec3(float(itemSize * column), float(-itemSize * row)));
        updateItem(i);
    }
}

void UIWrapContent::refresh() {
    for (int i = 0; i < int(children_.size()); i++)
        if (children_[size_t(i)]) updateItem(i);
}

void UIWrapContent::updateItem(int i) {
    const Vec3 at = children_[size_t(i)]->position() / float(itemSize);
    const int row = std::abs(int(std::nearbyint(at.y))), column = std::abs(int(std::nearbyint(at.x)));
    onItem(children_[size_t(i)], i, column + row * perLine());
}

void UIWrapContent::wrap(bool isFirst) {
    const bool isSideways = view_->movement == UIScrollView::Movement::Horizontal;
    const auto along = [&](Vec3 v) { return isSideways ? v.x : v.y; };
    const auto corners = view_->panel().worldCorners();
    const Matrix here = object().worldMatrix().inverse();
    const float low = along(here.point(corners[0])), high = along(here.point(corners[2])), middle = (low + high) / 2;
    const float all = float(int(children_.size()) / perLine() * itemSize);

    bool isWithinRange = true;
    for (int i = 0; i < int(children_.size()); i++) {
        if (!children_[size_t(i)]) continue;
        Object& child = *children_[size_t(i)];
        Vec3 place = child.position();
        float& at = isSideways ? place.x : place.y;
        if (std::fabs(at - middle) > all / 2) {
            const float before = at;
            at += at < middle ? all : -all;
            const int line = int(std::nearbyint(at / float(itemSize)));
            if (minIndex == maxIndex || (line >= minIndex && line <= maxIndex)) {
                child.position(place);
                updateItem(i);
            } else {
                at = before;
                isWithinRange = false;
            }
        } else if (isFirst) {
            updateItem(i);
        }
        const Touch* const touch = Touch::current();
        const bool isPressed = touch && touch->pressed && touch->pressed->isInside(child);
        if (culls && !isPressed) child.active(at > low - float(itemSize) && at < high + float(itemSize));
    }
    view_->endless = isWithinRange;
}
