#include <cmath>
#include <numbers>

#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"
#include "engine/tween/sequence.h"

Motion Motion::alpha(Object& o, float to, float seconds) {
    if (UIPanel* const panel = o.get<UIPanel>())
        return of(*panel, [](UIPanel& p, auto... v) { return p.alpha(v...); }, to, seconds);
    return of(o.getOrAdd<UIWidget>(), [](UIWidget& w, auto... v) { return w.alpha(v...); }, to, seconds);
}
Motion Motion::position(Object& o, Vec3 to, float seconds) {
    return of(o, [](Object& o, auto... v) { return o.position(v...); }, to, seconds);
}
Motion Motion::scale(Object& o, Vec3 to, float seconds) {
    return of(o, [](Object& o, auto... v) { return o.scale(v...); }, to, seconds);
}
Motion Motion::angles(Object& o, Vec3 to, float seconds) {
    return of(o, [](Object& o, auto... v) { return o.angles(v...); }, to, seconds);
}

// The value after each share of the time, from the one that it finds.
template <class Property, class Way>
static Motion along(Object& o, Property property, Way way, float seconds) {
    Motion m;
    m.target = o;
    m.seconds = seconds;
    m.ease = Ease::Linear;
    m.begin = [ref = Ref<Object>(&o), property, way]() -> Motion::Setter {
        return [ref, property, way, from = Vec3(property(*ref))](float f) { property(*ref, way(from, f)); };
    };
    return m;
}

Motion Motion::punchScale(Object& o, Vec3 by, float seconds, int vibrations, float elasticity) {
    const auto way = [=](Vec3 from, float f) {
        if (f >= 1) return from;
        const float swing = std::sin(f * float(vibrations) * std::numbers::pi_v<float>) * (1 - f);
        return from + by * (swing < 0 ? swing * elasticity : swing);
    };
    return along(o, [](Object& o, auto... v) { return o.scale(v...); }, way, seconds);
}

Motion Motion::shake(Object& o, float strength, float seconds, int vibrato) {
    std::vector<Vec3> places(size_t(std::max(vibrato, 0)) + 2);
    for (size_t i = 1; i + 1 < places.size(); i++) {
        const float angle = Random::range(0.f, 2 * std::numbers::pi_v<float>);
        const float reach = strength * (1 - float(i) / float(places.size()));
        places[i] = {std::cos(angle) * reach, std::sin(angle) * reach};
    }
    const auto way = [places](Vec3 from, float f) {
        const float at = f * float(places.size() - 1);
        const size_t i = std::min(size_t(at), places.size() - 2);
        return from + (places[i] * (float(i + 1) - at) + places[i + 1] * (at - float(i)));
    };
    return along(o, [](Object& o, auto... v) { return o.position(v...); }, way, seconds);
}

Motion Motion::jump(Object& o, Vec3 to, float power, float seconds) {
    const auto way = [=](Vec3 from, float f) { return from * (1 - f) + to * f + Vec3(0, power * 4 * f * (1 - f)); };
    return along(o, [](Object& o, auto... v) { return o.position(v...); }, way, seconds);
}
