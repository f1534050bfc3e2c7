#include "engine/toolkit/layout.h"

#include <cmath>

#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_widget.h"

namespace {
bool isRunning = false;
uint64_t pass = 0, seenChanges = 0, seenTree = 0, seenMoves = 0;
Vec2 seenScreen;
float notch = 0, seenNotch = 0;  // in units

bool isTied(float distance) { return !std::isnan(distance); }
}  // namespace

void Layout::run() { run(false); }
void Layout::runEarly() { run(true); }
void Layout::runEarlyFor(const Object& reader) {
    if (!isRunning && reader.scene()) run(true);
}

void Layout::run(bool isEarly) {
    if (isRunning) return;
    placeWidgets();
    if (!UIContainer::layOutRequested(isEarly)) return;
    seenChanges = 0;  // what fits around them has another size now
    placeWidgets();
}

void Layout::placeWidgets() {
    const Ref<UIRoot> root = UIRoot::first();
    const Vec2 screen = root ? root->screenSize() : Vec2();
    notch = root ? float(device().notch) / root->pixelsPerUnit() : 0;
    // Most of what moves takes along whatever hangs on it.
    const bool onlyMoved = seenChanges == UIWidget::changes() && seenTree == World::treeChanges() &&
                           seenScreen == screen && seenNotch == notch;
    if (onlyMoved && seenMoves == World::changes()) return;
    isRunning = true;
    pass++;
    for (Drawable* d : Drawable::all())
        if (auto* const panel = d->as<UIPanel>())
            for (UIWidget* w : panel->widgets())
                if (onlyMoved ? w->followsMoves_ : w->anchor_ || w->arranges()) settle(*w);
    isRunning = false;
    seenChanges = UIWidget::changes();
    seenTree = World::treeChanges();
    seenMoves = World::changes();
    seenScreen = screen;
    seenNotch = notch;
}

// Whatever a place depends on is settled before it.
void Layout::settle(UIWidget& w) {
    if (w.laidOutAt_ == pass) return;
    w.laidOutAt_ = pass;
    if (const Object* const above = w.object().parent())
        if (UIWidget* const around = above->getInParents<UIWidget>()) settle(*around);
    if (w.anchor_) follow(w);
    w.arrange();
}

namespace {

// The rectangle that a widget holds on to unless its anchor names another, and the object in whose space it is.
std::pair<Rect, const Object*> surroundings(const Object* o) {
    for (; o; o = o->parent()) {
        if (const auto* const w = o->get<UIWidget>()) return {w->area(), o};
        if (const auto* const panel = o->get<UIPanel>(); panel && panel->clips()) return {panel->clipArea(), o};
        if (const auto* const root = o->get<UIRoot>()) return {Rect::around({}, root->screenSize()), o};
    }
    return {};
}

// Whether an edge is the screen's: by way of all that reaches it.
bool isScreens(float Anchor::* edge, const Object& space) {
    const UIWidget* const w = space.get<UIWidget>();
    if (!w) return space.get<UIRoot>();
    const Anchor a = w->anchor();
    if (!(a.*edge <= 0)) return false;
    const Object* const around = a.to ? &a.to->object() : surroundings(w->object().parent()).second;
    return around && isScreens(edge, *around);
}

// Where something begins that is tied to the ends of a span, or to one of them.
float start(float low, float high, bool isTiedLow, bool isTiedHigh, float length) {
    if (isTiedLow && isTiedHigh) return (low + high - length) / 2;
    return isTiedLow ? low : high - length;
}

}  // namespace

void Layout::follow(UIWidget& w) {
    const Anchor& a = *w.anchor_;
    const Object* const parent = w.object().parent();
    if (a.to) settle(*a.to);
    const auto [target, space] = a.to ? std::pair(a.to->area(), (const Object*)&a.to->object()) : surroundings(parent);
    if (!space || !parent) return;
    w.followsMoves_ = a.to || !space->get<UIWidget>();
    // Not by way of the world where there is a shorter one: something above may be scaled to nothing.
    const Affine here = parent->isInside(*space) ? parent->matrixIn(*space).flat().inverse()
                                                 : parent->worldMatrix().flat().inverse() * space->worldMatrix().flat();
    // What keeps a distance from the screen's edge keeps it from what a notch may hide, too; grounds go on below it.
    const auto hidden = [&](float Anchor::* edge) {
        return notch > 0 && a.*edge > 0 && isScreens(edge, *space) ? notch : 0;
    };
    const Vec2 low = here.point(target.low() + Vec2(hidden(&Anchor::left), 0));
    const Vec2 high = here.point({target.x + target.width * a.reach - hidden(&Anchor::right), target.top()});

    const Vec3 shift(w.shift_ + UIPanel::scrolledWay(w.object()));
    Vec3 place = w.object().position() - shift;
    const bool left = isTied(a.left), right = isTied(a.right), bottom = isTied(a.bottom), top = isTied(a.top);
    if (left || right) {
        const float from = low.x + (left ? a.left : 0), to = high.x - (right ? a.right : 0);
        if (left && right) w.lay(w.width_, std::max(0, int(std::lround(to - from))));
        place.x = start(from, to, left, right, float(w.width())) + w.pivot_.x * float(w.width());
    }
    if (bottom || top) {
        const float from = low.y + (bottom ? a.bottom : 0), to = high.y - (top ? a.top : 0);
        if (bottom && top) w.lay(w.height_, std::max(0, int(std::lround(to - from))));
        place.y = start(from, to, bottom, top, float(w.height())) + w.pivot_.y * float(w.height());
    }
    w.object().position(place + shift);
}
