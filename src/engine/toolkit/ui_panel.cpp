/*
 * Turns the widgets below a panel into one draw list and keeps it until something makes it stale.
 * drawList() first lets widgets() gather them again if the tree has changed, then has place()
 * bring each widget's quads into the panel's space, and refills the list only if one of these
 * steps or a setter has raised rebuild_. The clip setters leave that flag alone and only report
 * the move, so scrolling does not by itself refill the list.
 */
#include "engine/toolkit/ui_panel.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(UIPanel)

namespace {
void collect(const Object& from, std::vector<UIWidget*>& out) {
    for (const auto& c : from.components())
        if (auto* w = c->as<UIWidget>(); w && w->isOn()) out.push_back(w);
    // A child with a panel of its own is left out with all that is below it, since that panel
    // gathers those widgets itself.
    for (const Object* child : from.children())
        if (child->isActiveInScene() && !child->get<UIPanel>()) collect(*child, out);
}
}  // namespace

void UIPanel::clipCenter(Vec2 center) {
    if (center == clipCenter_) return;
    clipCenter_ = center;
    onClipMove(this);
}

Vec2 UIPanel::clipSize() const {
    // A stored size of zero stands for "not given"; if there is no widget around either, the
    // result stays zero.
    const UIWidget* const around = clipSize_ == Vec2() ? object().getInParents<UIWidget>() : nullptr;
    return around ? Vec2{float(around->width()), float(around->height())} : clipSize_;
}

void UIPanel::clipSize(Vec2 size) {
    if (size == clipSize_) return;
    clipSize_ = size;
    onClipMove(this);
}

void UIPanel::clipOffset(Vec2 offset) {
    if (offset == clipOffset_) return;
    clipOffset_ = offset;
    onClipMove(this);
}

std::array<Vec3, 4> UIPanel::worldCorners() const {
    const Rect a = clipArea();
    const Matrix& m = object().settled().worldMatrix();
    return {m.point({a.x, a.y}), m.point({a.x, a.top()}), m.point({a.right(), a.top()}), m.point({a.right(), a.y})};
}

float UIPanel::shownAlpha() const { return alpha_ * Drawable::shownAlpha(); }

std::optional<Rect> UIPanel::shownClip() const {
    const auto around = Drawable::shownClip();
    if (!clips_) return around;
    return around ? clipArea().common(*around) : clipArea();
}

void UIPanel::material(Shared<Material> material) {
    material_ = std::move(material);
    rebuild_ = true;
}

void UIPanel::rebuildAll() {
    rebuild_ = true;
    for (UIWidget* w : widgets()) w->markChanged();
}

const std::vector<UIWidget*>& UIPanel::widgets() {
    if (collectedAt_ == World::treeChanges()) return widgets_;
    collectedAt_ = World::treeChanges();
    std::vector<UIWidget*> now;
    collect(object(), now);
    // The sort must be stable: widgets of equal depth keep the order of the tree, and so their
    // order in the draw list.
    std::ranges::stable_sort(now, {}, [](const UIWidget* w) { return w->depth(); });
    // Many changes of the tree leave this panel's widgets as they were; then the finished list
    // stays valid.
    if (now == widgets_) return widgets_;
    widgets_ = std::move(now);
    rebuild_ = true;
    return widgets_;
}

// Puts the widget's quads into the panel's space; false when they lie there as before. Scrolling moves every widget
// in the world, but none in its panel.
bool UIPanel::place(UIWidget& w) {
    const auto& painted = w.painted();
    // Quads placed for another panel lie in that panel's space. Version 0 stands for "not placed
    // yet" and forces a new placing below.
    if (std::exchange(w.placedIn_, this) != this) w.placeVersion_ = 0;
    if (w.placeVersion_ == w.object().placeVersion()) return false;
    const Affine here = w.object().matrixIn(object()).flat();
    const bool isSame = w.placeVersion_ && here == w.place_;
    w.placeVersion_ = w.object().placeVersion();
    w.object().worldMatrix();  // so that the version counts on with the next move
    if (isSame) return false;
    w.place_ = here;
    w.placed_ = painted;
    for (WidgetQuads& part : w.placed_) part.quads.place(here);
    return true;
}

const DrawList& UIPanel::drawList() {
    widgets();
    if (!rebuild_ && placedAt_ == object().changesInside()) return list_;
    placedAt_ = object().changesInside();
    const std::vector<UIWidget*> shown = widgets_;  // painting may change what is in here
    // With |= place() runs for each widget, even once rebuild_ is true; || would skip the rest and
    // leave their quads at old places.
    for (UIWidget* w : shown) rebuild_ |= place(*w);
    if (!rebuild_) return list_;
    // Cleared before the callback runs, so that a rebuildAll() from there still counts for the
    // next picture.
    rebuild_ = false;
    list_.clear();
    for (UIWidget* w : shown)
        for (const WidgetQuads& part : w->placed_)
            list_.add(part.texture, material_ ? material_ : part.material, part.quads);
    guarded([this] { onGeometryUpdated(); });
    return list_;
}
