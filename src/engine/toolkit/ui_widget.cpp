/*
 * Holds the size, place and cached quads of a widget. A size is what was given, else what the
 * layout laid, else the natural one, except that a laid share beats a given size. Changes only
 * drop the cache, and the quads are made anew when painted() is next called.
 */
#include "engine/toolkit/ui_widget.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_group.h"
#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(UIWidget)

static uint64_t changeCount = 0;
uint64_t UIWidget::changes() { return changeCount; }

void UIWidget::markChanged() {
    isPainted_ = false;
    changeCount++;
    object().changedInside();
}

void UIWidget::color(Color c) { change(color_, c); }

// --- Size

int UIWidget::width() const {
    if (width_.isGiven()) return width_.given;
    // The early layout may set or clear the laid width, so it is read again afterwards.
    if (width_.laid >= 0 || anchor_) Layout::runEarlyFor(object());
    return width_.laid >= 0 ? width_.laid : naturalWidth();
}

int UIWidget::height() const {
    if ((height_.laid >= 0 || anchor_) && !height_.isGiven() && aspect_ <= 0) {
        Layout::runEarlyFor(object());
        if (height_.laid >= 0) return height_.laid;
    }
    return ownHeight();
}

int UIWidget::ownHeight() const {
    // A width of 100 at aspect 1.5 gives 66.7, rounded to 67; a given height is then ignored.
    if (aspect_ > 0) return int(std::lround(float(width()) / aspect_));
    return height_.given >= 0 ? height_.given : naturalHeight();
}

void UIWidget::aspect(float aspect) { change(aspect_, aspect); }

// --- Place

void UIWidget::depth(int depth) {
    // Depth alters the order of widgets, not their quads, so the tree is reported as changed and
    // the cache stays.
    if (depth == depth_) return;
    depth_ = depth;
    World::treeChanged();
}

void UIWidget::pivot(Vec2 pivot) { change(pivot_, pivot); }

void UIWidget::anchor(const Anchor& a) {
    const bool isFree = std::isnan(a.left) && std::isnan(a.right) && std::isnan(a.bottom) && std::isnan(a.top) && !a.to;
    if (isFree && !anchor_) return;
    anchor_ = isFree ? nullptr : std::make_unique<Anchor>(a);
    // Without an anchor, sizes laid for it must go, or the widget would not return to its natural
    // size.
    if (isFree) width_.laid = height_.laid = kNone;
    markChanged();
}

void UIWidget::inset(float distance) {
    // NaN leaves the edges as they are instead of freeing all four.
    if (std::isnan(distance)) return;
    Anchor a = anchor();
    a.left = a.right = a.bottom = a.top = distance;
    anchor(a);
}

void UIWidget::stretch(float share) { change(stretch_, share); }

// Moves by the difference only: going from 10 to 25 moves it by 15, and setting 25 again by
// nothing.
void UIWidget::shift(Vec2 way) { object().position(object().position() + Vec3(way - std::exchange(shift_, way))); }

Rect UIWidget::area() const {
    // A size of 100 by 40 with a centred pivot gives a rectangle from -50, -20 to 50, 20.
    const float w = float(width()), h = float(height());
    return {-pivot_.x * w, -pivot_.y * h, w, h};
}

std::array<Vec3, 4> UIWidget::worldCorners() const {
    const Rect a = area();
    const Matrix& m = object().settled().worldMatrix();
    return {m.point({a.x, a.y}), m.point({a.x, a.top()}), m.point({a.right(), a.top()}), m.point({a.right(), a.y})};
}

Ref<UIPanel> UIWidget::panel() const { return object().getInParents<UIPanel>(); }

const std::vector<WidgetQuads>& UIWidget::painted() {
    if (isPainted_) return painted_;
    // Set before painting, so that a change marked while painting clears it again and leads to
    // another paint.
    isPainted_ = true;
    placeVersion_ = 0;
    painted_.clear();
    const bool isSeen = color_.a > 0 && !isBare_;
    guarded([&] {
        if (isSeen && fillInstead)
            fillInstead(painted_);
        else if (isSeen)
            paint(painted_);
        onPainted();
    });
    UIGroup::repaint(*this, painted_);
    return painted_;
}
