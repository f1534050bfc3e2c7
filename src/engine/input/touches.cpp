/*
 * Follows each finger and the mouse from press to release and tells the objects concerned. down()
 * finds the object and presses it, move() adds up the way and may make it a drag, and up() ends it
 * with a click or a drop. beginFrame() first drops the touches that ended in the frame before,
 * then watch() cancels those whose object was lost. One shared state holds the touches and the
 * selected, hovered and last clicked objects.
 */
#include "engine/input/touches.h"

#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/camera/drawable.h"
#include "engine/frame/game_clock.h"
#include "engine/input/recent_clicks.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/toolkit/ui_scroll_view.h"

namespace {

constexpr double kDoubleClickSeconds = 0.35;

struct State {
    // A list, because pointers and references to a touch must stay valid when a handler's work
    // adds another.
    std::list<Touch> touches;
    Touch* running = nullptr;  // whose event is delivered now
    Ref<Object> selected, hovered, clicked;
    double clickedAt = 0;
};
State& state() {
    static auto& s = *new State();
    return s;
}
const ResetStep reset([] { state() = State(); });

// Names the touch whose handlers run.
struct Running {
    explicit Running(Touch& t) { state().running = &t; }
    ~Running() { state().running = nullptr; }
};

Touch* find(int finger) {
    // An ended touch stays listed until the next frame, so the same finger may be there twice.
    for (Touch& t : state().touches)
        if (t.finger == finger && !t.ended) return &t;
    return nullptr;
}

Vec2 worldOf(const Touch& t) { return t.camera ? t.camera->toWorld(t.position).xy() : t.position; }

void hoverOver(const Ref<Object>& object) {
    if (object == state().hovered) return;
    const Ref<Object> before = std::exchange(state().hovered, object);
    TouchEvents::tell(before, [](TouchEvents& e) { e.onHovered(false); });
    TouchEvents::tell(object, [](TouchEvents& e) { e.onHovered(true); });
}

int appearanceOf(const Ref<Object>& object) {
    const TouchArea* const area = object ? object->get<TouchArea>() : nullptr;
    // An area that was enabled has counted to at least 1, so 0 stands for none, or for one that is
    // off.
    return area && area->isOn() ? area->appearance() : 0;
}

void press(Touch& t, const Ref<Object>& object) {
    t.pressed = object;
    t.appearance = appearanceOf(object);
    Touches::select(object);
    TouchEvents::tell(object, [](TouchEvents& e) { e.onPressed(true); });
}

// It was meant for what lay there before, and only as a drag does it reach what lies there now.
bool isLate(const Touch& t) { return !t.mayClick && !t.pressed.wasSet(); }

void drag(Touch& t, Vec2 movement) {
    const Ref<Object> before = std::exchange(t.over, TouchArea::topmost(t.position).object);
    // The distance from the start, not the length of the way: 30 to the right and 30 back make 0,
    // while 12 across and 16 up make 20 and are far.
    const bool isFar = t.totalDrag.length() >= Touch::kClickDistance;
    // A late touch presses what lay under it before this movement, as the finger may have left
    // that by now.
    if (isLate(t) && isFar) t.isDrag = true, press(t, before);
    t.isDrag = t.isDrag || (isFar && (t.over != t.pressed || TouchEvents::anyWantsDrag(t.pressed)));
    if (!t.isDrag) return;
    TouchEvents::tell(t.pressed, [&](TouchEvents& e) { e.onDragged(movement); });
    if (t.over == before || !t.pressed) return;
    TouchEvents::tell(before, [&](TouchEvents& e) { e.onDraggedOut(*t.pressed); });
    TouchEvents::tell(t.over, [&](TouchEvents& e) { e.onDraggedOver(*t.pressed); });
}

void click(const Touch& t) {
    State& s = state();
    const double now = GameClock::realTime();
    // Clicks at 1.0 and 1.3 seconds are 0.3 apart and make a double click. The object is then
    // forgotten, so a third click starts a new pair.
    const bool isSecond = t.pressed && s.clicked == t.pressed && now - s.clickedAt <= kDoubleClickSeconds;
    s.clicked = isSecond ? nullptr : t.pressed;
    s.clickedAt = now;
    RecentClicks::add(t);
    TouchEvents::tell(t.pressed, [](TouchEvents& e) { e.onClicked(); });
    if (isSecond) TouchEvents::tell(t.pressed, [](TouchEvents& e) { e.onDoubleClicked(); });
}

// A page, a dialog or the loading overlay has come between the press and the release, as by another finger's click.
bool isCovered(const Touch& t) {
    // Taking the drag off the position gives the place where the finger went down: now at 105
    // after a drag of 5, it is tested at 100.
    return t.pressed && t.camera && TouchArea::isCovered(*t.pressed, t.camera->toPixel(t.worldPosition - t.totalDrag));
}

// What the finger was put on is out of its reach, or has been hidden, if only for a moment.
bool isLost(const Touch& t) {
    if (t.ended || !t.pressed || t.pressed->get<EveryTap>()) return false;
    if (!t.pressed->isActiveInScene()) return true;
    // A click needs the object uninterrupted and uncovered, whereas a running drag goes on until
    // the object is hidden or out of reach altogether.
    if (!t.isDrag) return appearanceOf(t.pressed) != t.appearance || isCovered(t);
    const Drawable* const drawable = t.pressed->getInParents<Drawable>();
    return drawable && TouchArea::isOutOfReach(*drawable);
}

void end(Touch& t) {
    const Running running(t);
    // The release is told first, then the drop or the click; a drag never clicks.
    TouchEvents::tell(t.pressed, [](TouchEvents& e) { e.onPressed(false); });
    if (t.isDrag && t.pressed) TouchEvents::tell(t.over, [&](TouchEvents& e) { e.onDropped(*t.pressed); });
    if (!t.isDrag && t.mayClick && !isCovered(t)) click(t);
    t.ended = true;
}

}  // namespace

Touch* Touch::current() {
    if (state().running) return state().running;
    for (auto t = state().touches.rbegin(); t != state().touches.rend(); ++t)
        if (!t->ended) return &*t;
    return nullptr;
}

const std::list<Touch>& Touches::all() { return state().touches; }

Ref<Object> Touches::selected() { return state().selected; }

void Touches::select(const Ref<Object>& object) {
    if (object == state().selected) return;
    // Stored before anybody is told, so that handlers which ask for the selection get the new one.
    const Ref<Object> before = std::exchange(state().selected, object);
    TouchEvents::tell(before, [](TouchEvents& e) { e.onSelected(false); });
    TouchEvents::tell(object, [](TouchEvents& e) { e.onSelected(true); });
}

void Touches::beginFrame() {
    state().touches.remove_if([](const Touch& t) { return t.ended; });
    for (Touch& t : state().touches) t.movement = {}, t.beganNow = false;
    watch();
}

void Touches::watch() {
    RecentClicks::watch();
    for (const Touch& t : state().touches)
        if (isLost(t)) cancel(t.finger);
}

void Touches::down(int finger, Vec2 pixel) {
    // A touch of this finger that never got its release is ended first, or find() would keep
    // returning the old one.
    cancel(finger);
    Touch& t = state().touches.emplace_back();
    const Running running(t);
    const TouchArea::Hit hit = TouchArea::topmost(pixel);
    t.finger = finger;
    t.position = pixel;
    t.camera = hit.camera;
    t.worldPosition = worldOf(t);
    t.over = hit.object;
    t.isDrag = UIScrollView::coastsAround(hit.object);  // it stops the list, and means nothing in it
    // A touch that stops a list is pressed without asking forbid(); being a drag already, it does
    // not click.
    t.mayClick = t.isDrag || !RecentClicks::forbid(pixel);
    if (finger == kMouse) hoverOver(hit.object);
    if (t.mayClick) press(t, hit.object);
}

void Touches::move(int finger, Vec2 pixel) {
    Touch* const t = find(finger);
    if (!t || pixel == t->position) return;
    const Running running(*t);
    // Adds up, as several moves may come within one frame.
    t->movement += pixel - t->position;
    t->position = pixel;
    // The position must be set by now, because worldOf() reads it.
    const Vec2 before = std::exchange(t->worldPosition, worldOf(*t));
    t->totalDrag += t->worldPosition - before;
    drag(*t, t->worldPosition - before);
}

void Touches::up(int finger, Vec2 pixel) {
    // The last stretch counts too, and may still turn the touch into a drag before it ends.
    move(finger, pixel);
    if (Touch* const t = find(finger)) end(*t);
    watch();  // before the next finger lifts
    if (finger == kMouse) hover(pixel);
}

void Touches::cancel(int finger) {
    Touch* const t = find(finger);
    if (!t) return;
    // As a drag it cannot click, and with nothing under it nothing is dropped: the object just
    // hears of the release.
    t->isDrag = true;
    t->over = nullptr;
    t->totalDrag = {};  // half a swipe is none
    end(*t);
}

void Touches::hover(Vec2 pixel) { hoverOver(TouchArea::topmost(pixel).object); }
