/*
 * Turns the single acts of Hand and Input into play by running frames after them, so that the
 * program can react before the test goes on. Everything advances through frames(), and waitFor
 * builds on it by testing a condition between frames. The clicks are such conditions themselves:
 * they are tried again each frame until one succeeds.
 */
#include "tests/support/player.h"

#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/input/touch_area.h"
#include "engine/web/transfers.h"

static constexpr double kFrame = 1 / 60.0;

void player::frames(int count) {
    while (count-- > 0) {
        if (Transfers::busy()) Transfers::sleep(kFrame);  // the network knows no virtual time
        runFrame(kFrame);
    }
}

bool player::waitFor(const std::function<bool()>& condition, double seconds) {
    // The condition is tested before the first frame, so one that already holds costs no time.
    for (const double end = GameClock::realTime() + seconds; !condition(); frames(1))
        if (GameClock::realTime() > end) return false;
    return true;
}

template <class Target>
static bool tryToClick(const Target& target) {
    try {
        Hand::click(target);
    } catch (const GameError&) {
        return false;
    }
    return player::frames(1), true;
}
bool player::tryClick(std::string_view name) { return tryToClick(name); }
static GameError noWayTo(std::string_view name) {
    return GameError("\"" + std::string(name) + "\" cannot be clicked, but " + Hand::clickable());
}
void player::click(std::string_view name) {
    if (!waitFor([name] { return tryClick(name); })) throw noWayTo(name);
}
void player::click(const Object& object) {
    // Copied now, because the object may be gone by the time the message needs its name.
    const std::string name = object.name();
    const Ref<const Object> target(&object);
    if (!waitFor([&] { return target && tryToClick(*target); })) throw noWayTo(name);
}
void player::press(int finger, std::string_view name) {
    for (const TouchArea* area : TouchArea::all())
        if (area->object().name() == name && area->object().isActiveInScene())
            if (TouchArea::topmost(Hand::placeOf(area->object())).object == Ref<Object>(area->object()))
                return press(finger, area->object());
    throw noWayTo(name);
}
void player::press(int finger, const Object& object) {
    Input::send({.what = InputEvent::What::Down, .finger = finger, .position = Hand::placeOf(object)}), frames(1);
}
void player::lift(int finger) {
    for (const Touch& t : Input::touches())
        if (t.finger == finger) Input::send({.what = InputEvent::What::Up, .finger = finger, .position = t.position});
    frames(1);
}
void player::type(std::string_view text) { Hand::type(text), frames(1); }
void player::key(Key key) { Hand::key(key), frames(1); }

void player::drag(Vec2 from, Vec2 to, int count) {
    Hand::press(from), frames(1);
    // With a count of 4 the steps end at 1/4, 2/4, 3/4 and exactly at the target.
    for (int i = 1; i <= count; i++) Hand::moveTo(from + (to - from) * (float(i) / float(count))), frames(1);
    Hand::release(), frames(1);
}
