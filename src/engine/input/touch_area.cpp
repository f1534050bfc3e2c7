/*
 * Finds the object that a point on the screen belongs to. Areas enter a shared list while they are
 * enabled; topmost() carries the pixel into the world of each camera on screen, keeps the areas
 * that contain it there and lets isOver() choose the front one. isCovered() and isOutOfReach()
 * build on the same tests to tell whether something in front takes touches away.
 */
#include "engine/input/touch_area.h"

#include <algorithm>
#include <climits>

#include "engine/camera/camera.h"
#include "engine/camera/drawable.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(TouchArea)

static std::vector<TouchArea*>& areas() {
    // Made once and never freed, so that an area disabled while the program ends still finds the
    // list.
    static auto& list = *new std::vector<TouchArea*>();
    return list;
}

const std::vector<TouchArea*>& TouchArea::all() { return areas(); }
// The count lets a touch notice that its object was hidden and shown again, though it is on at
// both looks.
void TouchArea::onEnabled() { areas().push_back(this), appearance_++; }
void TouchArea::onDisabled() { areas().erase(std::ranges::find(areas(), this)); }

Rect TouchArea::area() const {
    Rect plain = Rect::around(center, size);
    // With neither widget nor panel the area stays empty around the center, and only the margin
    // gives it room.
    if (size == Vec2()) {
        if (const auto* const widget = object().get<UIWidget>())
            plain = widget->area();
        else if (const auto* const panel = object().get<UIPanel>())
            plain = panel->clipArea();
    }
    // A size of 40 by 20 with a margin of 10 becomes 60 by 40.
    return Rect::around(plain.center(), plain.size() + Vec2{margin, margin} * 2);
}

Drawable* TouchArea::drawable() const { return object().getInParents<Drawable>(); }

bool TouchArea::contains(Vec2 world) const {
    if (!area().contains(object().worldMatrix().flat().inverse().point(world))) return false;
    const UIWidget* const widget = object().get<UIWidget>();
    if (widget && widget->alpha() <= 0) return false;
    const Drawable* const d = drawable();
    if (!d) return true;
    const auto clip = d->shownClip();
    return d->shownAlpha() > 0 && (!clip || clip->contains(d->object().worldMatrix().flat().inverse().point(world)));
}

// That of its widget, or of the lowest one below. A panel's own lies behind all that it shows.
int TouchArea::depth() const {
    if (const UIWidget* const w = object().get<UIWidget>()) return w->depth();
    if (object().get<UIPanel>()) return INT_MIN;
    int lowest = INT_MAX;
    object().eachInChildren<UIWidget>([&](const UIWidget& w) { lowest = std::min(lowest, w.depth()); });
    return lowest == INT_MAX ? 0 : lowest;
}

bool TouchArea::isOver(const TouchArea& other) const {
    const Drawable *const mine = drawable(), *const its = other.drawable();
    // An area without a drawable loses against one that has one.
    if (mine != its) return mine && (!its || Drawable::isBehind(*its, *mine));
    const int a = depth(), b = other.depth();
    return a != b ? a > b : other.object().isBefore(object());
}

bool TouchArea::isOutOfReach(const Drawable& drawable) {
    for (const Camera* const camera : Camera::onScreen()) {
        const Vec2 size = camera->pixelSize() - Vec2{1, 1};
        // One pixel inside the edges: on a screen of 100 by 50 they span 1, 1 to 99, 49. A single
        // area must contain all four, so two halves side by side do not count.
        const Vec2 corners[] = {{1, 1}, {size.x, 1}, {1, size.y}, size};
        for (const TouchArea* a : areas()) {
            const Drawable* const d = a->drawable();
            if (!d || d == &drawable || !camera->sees(a->object()) || !Drawable::isBehind(drawable, *d)) continue;
            if (std::ranges::all_of(corners, [&](Vec2 c) { return a->contains(camera->toWorld(c).xy()); })) return true;
        }
    }
    return false;
}

bool TouchArea::isCovered(const Object& object, Vec2 pixel) {
    const Ref<Object> top = topmost(pixel).object;
    const Drawable* const its = object.getInParents<Drawable>();
    const Drawable* const front = top ? top->getInParents<Drawable>() : nullptr;
    return its && front && its != front && Drawable::isBehind(*its, *front);
}

TouchArea::Hit TouchArea::topmost(Vec2 pixel) {
    Ref<Camera> front;
    for (Camera* const camera : Camera::onScreen()) {
        const Vec2 world = camera->toWorld(pixel).xy();
        const TouchArea* top = nullptr;
        for (const TouchArea* a : areas())
            if (camera->sees(a->object()) && a->contains(world) && (!top || a->isOver(*top))) top = a;
        // The first camera with a hit decides; those after it are not asked.
        if (top) return {top->object(), camera};
        if (!front) front = camera;
    }
    return {nullptr, front};
}
