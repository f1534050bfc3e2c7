/*
 * Turns names and objects into pixels and queues the input events a player would cause there. A
 * click by name looks through the touch areas, checks that nothing covers the candidate, scrolls
 * to it if needed and asks RecentClicks whether the tap would count. Only then are press and
 * release sent, and Input delivers them later like real ones.
 */
#include "engine/input/hand.h"

#include <set>

#include "engine/camera/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/recent_clicks.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_scroll_view.h"

namespace {
using What = InputEvent::What;
// The last pixel pressed or moved to; release has no place of its own and lifts the finger here.
Vec2 place;

bool hasName(const Object& o, std::string_view name) {
    if (o.name() == name) return true;
    const auto* const control = o.get<TouchEvents>();
    // An object without TouchEvents answers to its own name only; the text of a label inside
    // counts just for those that have them.
    if (!control || control->controlId() == name) return control;
    const UILabel* const label = o.getInChildren<UILabel>();
    return label && label->text() == name;
}

// Whether the object or what it is inside of carries these names, in this order.
bool isNamed(const Object& object, const List<Text>& path) {
    const Object* o = &object;
    // Goes from the last name upwards. For "shop/buy", the object or an ancestor must be "buy",
    // and "shop" must then lie strictly above that one; other objects may stand between them.
    for (size_t i = path.size(); i-- > 0; o = o->parent()) {
        while (o && !hasName(*o, path[i])) o = o->parent();
        if (!o) return false;
    }
    return true;
}

// Empty when a finger gets there.
std::string obstacle(const TouchArea& area) {
    const Vec2 at = Hand::placeOf(area.object());
    if (!Rect(0, 0, float(Screen::width()), float(Screen::height())).contains(at)) return "it is out of sight";
    const Ref<Object> top = TouchArea::topmost(at).object;
    // Only the topmost object at that pixel gets the touch, so being on screen is not enough.
    if (top == Ref<Object>(area.object())) return "";
    return top ? "\"" + top->name() + "\" lies over it" : "it is out of sight";
}

// As a player would: what hangs out of a list's window is scrolled to first.
void scrollTo(const Object& object) {
    for (const Object* o = object.parent(); o; o = o->parent())
        if (UIScrollView* const view = o->get<UIScrollView>()) view->reveal(object);
}

template <class Test>
void clickFirst(const std::string& title, Test test) {
    // Holds what stopped the latest candidate, so the error names a real obstacle if any object
    // matched.
    std::string reason = "there is none to be touched";
    for (const TouchArea* area : TouchArea::all()) {
        if (!test(area->object())) continue;
        reason = obstacle(*area);
        // Scrolls only when something is in the way, then looks again, since the place has
        // changed.
        if (!reason.empty()) scrollTo(area->object()), reason = obstacle(*area);
        if (!reason.empty()) continue;
        const Vec2 at = Hand::placeOf(area->object());
        if (!RecentClicks::mayForbid(at, area->object())) return Hand::clickAt(at);
        reason = "something else was clicked there just now";
    }
    throw GameError("cannot click \"" + title + "\": " + reason);
}
}  // namespace

void Hand::click(std::string_view name) {
    const List<Text> path = split(name, "/");
    clickFirst(std::string(name), [&](const Object& o) { return isNamed(o, path); });
}

void Hand::click(const Object& object) {
    clickFirst(object.name(), [&](const Object& o) { return o.isInside(object); });
}

std::string Hand::clickable() {
    // The set sorts the names and drops repeated ones.
    std::set<std::string> names;
    for (const TouchArea* area : TouchArea::all())
        if (area->object().get<TouchEvents>() && obstacle(*area).empty()) names.insert(area->object().name());
    std::string all;
    for (const std::string& name : names) all += (all.empty() ? "" : ", ") + name;
    return all.empty() ? "nothing" : all;
}

void Hand::clickAt(Vec2 pixel) { press(pixel), release(); }

void Hand::press(Vec2 pixel) { Input::send({.what = What::Down, .position = place = pixel}); }
void Hand::moveTo(Vec2 pixel) { Input::send({.what = What::Move, .position = place = pixel}); }
void Hand::release() { Input::send({.what = What::Up, .position = place}); }

void Hand::type(std::string_view text) { Input::send({.what = What::Typed, .text = std::string(text)}); }

void Hand::key(Key key) {
    // Both arrive in one delivery: afterwards wentDown and wentUp are true, but isHeld is already
    // false.
    Input::send({.what = What::KeyDown, .key = key});
    Input::send({.what = What::KeyUp, .key = key});
}

// Prefers the centre of a touch area in the object or its children over the object's own position,
// and uses the first camera on screen that sees the object.
Vec2 Hand::placeOf(const Object& object) {
    const TouchArea* const area = object.getInChildren<TouchArea>();
    const Vec3 world = area ? area->object().worldMatrix().point(area->area().center()) : object.worldPosition();
    for (const Camera* camera : Camera::onScreen())
        if (camera->sees(object)) return camera->toPixel(world);
    throw GameError("no camera shows \"" + object.name() + "\"");
}
