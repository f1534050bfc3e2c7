#include "engine/toolkit/ui_widget.h"

#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(UIWidget)

static uint64_t changeCount = 0;
uint64_t UIWidget::changes() { return changeCount; }

void UIWidget::markChanged() {
    isPainted_ = false;
    changeCount++;
}

void UIWidget::color(Color c) {
    if (c == color_) return;
    color_ = c;
    markChanged();
}

int UIWidget::width() const { return resolve(), width_; }
int UIWidget::height() const { return resolve(), height_; }

void UIWidget::size(int w, int h) {
    if (w == width_ && h == height_) return;
    width_ = w;
    height_ = h;
    markChanged();
}

void UIWidget::depth(int depth) {
    if (depth == depth_) return;
    depth_ = depth;
    World::treeChanged();
}

void UIWidget::pivot(Vec2 pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    markChanged();
}

Rect UIWidget::area() const {
    const float w = float(width()), h = float(height());
    return {-pivot_.x * w, -pivot_.y * h, w, h};
}

std::array<Vec3, 4> UIWidget::worldCorners() const {
    const Rect a = area();
    const Matrix& m = object().worldMatrix();
    return {m.point({a.x, a.y}), m.point({a.x, a.top()}), m.point({a.right(), a.top()}), m.point({a.right(), a.y})};
}

Ref<UIPanel> UIWidget::panel() const { return object().getInParents<UIPanel>(); }

const std::vector<WidgetQuads>& UIWidget::painted() {
    resolve();
    if (isPainted_) return painted_;
    isPainted_ = true;
    placeVersion_ = 0;
    painted_.clear();
    if (color_.a > 0 && fillInstead) fillInstead(painted_);
    else if (color_.a > 0) paint(painted_);
    onPainted();
    return painted_;
}
