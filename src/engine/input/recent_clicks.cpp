#include "engine/input/recent_clicks.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/frame/game_clock.h"
#include "engine/input/touch_area.h"

DEFINE_COMPONENT(EveryTap)

namespace {

// In units of the interface:
constexpr float kFingertip = 60;  // no finger taps twice on the same spot
constexpr float kSqueeze = 20;    // how far a pressed button's edge moves

struct Click {
    Ref<Object> object;
    Ref<Camera> camera;
    Vec2 world;
    Vec3 place;  // on the object, which may still be squeezed by the finger
    QuickTaps taps;
    bool mayComeBack;     // what has lain over it for a moment does not count
    bool isGone = false;  // the object is, or has been
};
std::vector<Click>& clicks() {
    static auto& list = *new std::vector<Click>();
    return list;
}
const ResetStep reset([] { clicks().clear(); });

bool isSamePlace(const Click& c, Vec2 pixel) {
    return (c.camera->toWorld(pixel).xy() - c.world).length() <= kFingertip;
}

bool isThere(const Click& c) {
    const auto covers = [&c](Vec3 place) { return TouchArea::topmost(c.camera->toPixel(place)).object == c.object; };
    if (covers(c.world)) return true;
    const Vec3 now = c.object ? c.object->worldMatrix().point(c.place) : Vec3(c.world);
    return (now.xy() - c.world).length() <= kSqueeze && covers(now);
}

}  // namespace

void RecentClicks::add(const Touch& t) {
    if (!t.camera) return;
    const Vec3 place = t.pressed ? t.pressed->worldMatrix().flat().inverse().point(t.worldPosition) : Vec3();
    const bool mayComeBack = t.pressed && t.pressed->get<EveryTap>();
    clicks().push_back({t.pressed, t.camera, t.worldPosition, place, QuickTaps(GameClock::realTime()), mayComeBack});
}

void RecentClicks::watch() {
    // What a finger did was done since the last frame began, however long that took.
    const double now = GameClock::realTime() - GameClock::realFrameTime();
    std::erase_if(clicks(), [now](const Click& c) { return !c.camera || c.taps.areOver(now); });
    for (Click& c : clicks()) c.isGone = (c.isGone && !c.mayComeBack) || !isThere(c);
}

bool RecentClicks::forbid(Vec2 pixel) {
    watch();
    bool isForbidden = false;
    for (Click& c : clicks())
        if (c.isGone && isSamePlace(c, pixel)) isForbidden = true, c.taps.goOn(GameClock::realTime());
    return isForbidden;
}

bool RecentClicks::mayForbid(Vec2 pixel, const Object& object) {
    watch();
    return std::ranges::any_of(
        clicks(), [&](const Click& c) { return (c.isGone || c.object.get() != &object) && isSamePlace(c, pixel); });
}
