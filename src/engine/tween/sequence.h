#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/ref.h"
#include "engine/base/vector.h"
#include "engine/draw/color.h"
#include "engine/tween/ease.h"

class Object;

// One motion of a sequence, from the value that it finds when its turn comes.
struct Motion {
    // A lambda names what is moved, for reading and for setting:
    //   Motion::of(*panel, [](UIPanel& p, auto... v) { return p.clipOffset(v...); }, Vec2{300, 0}, 1)
    template <class T, class Property, class Value>
    static Motion of(T& target, Property property, Value to, float seconds);

    static Motion alpha(Object& o, float to, float seconds);  // of its panel or widget
    static Motion position(Object& o, Vec3 to, float seconds);
    static Motion scale(Object& o, Vec3 to, float seconds);
    static Motion angles(Object& o, Vec3 to, float seconds);  // may go round several times

    // These end exactly where they began, or where they jump to.
    static Motion punchScale(Object& o, Vec3 by, float seconds, int vibrations = 10, float elasticity = 1);
    static Motion shake(Object& o, float strength, float seconds, int vibrato = 10);  // goes to so many places
    static Motion jump(Object& o, Vec3 to, float power, float seconds);               // over a height of `power`

    Motion with(Ease newEase) && { return ease = newEase, std::move(*this); }
    Motion thereAndBack() && { return isEndless = true, std::move(*this); }  // until it is stopped

    using Setter = std::function<void(float factor)>;
    Ref<const Target> target;
    std::function<Setter()> begin;
    float seconds = 0;
    Ease ease = Ease::OutQuadratic;
    bool isEndless = false;
};

struct SequenceState;

// Plays motions one after the other or side by side, in game time, also when nobody holds it any more. It ends
// silently when a target is gone.
//
//   Sequence().append(Motion::alpha(*cover, 1, 0.5f).with(Ease::InOutSine)).whenDone(On(this, [this] { Leave(); }));
class Sequence {
public:
    Sequence();
    Sequence& append(Motion motion);
    Sequence& join(Motion motion);  // side by side with the last one
    Sequence& ignoreTimeScale();
    Sequence& whenDone(Callback<> f);
    Sequence& whenStopped(Callback<> f);  // each time, also when it was not running

    // Drops all motions where they are, and what was to happen at the end.
    void stop();
    void rewind();  // puts the first values back and plays anew
    bool isRunning() const;

    // Step of the frame loop.
    static void playAll();

private:
    void run();
    std::shared_ptr<SequenceState> state_;
};

template <class T, class Property, class Value>
Motion Motion::of(T& target, Property property, Value to, float seconds) {
    Motion m;
    m.target = target;
    m.seconds = seconds;
    m.begin = [ref = Ref<T>(target), property, to]() -> Setter {
        const Value from = property(*ref);
        return [ref, property, from, to](float f) {
            if constexpr (std::is_same_v<Value, Color>)
                property(*ref, Color::between(from, to, f));
            else
                property(*ref, from * (1 - f) + to * f);
        };
    };
    return m;
}
