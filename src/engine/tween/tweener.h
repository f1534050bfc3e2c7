#pragma once
#include "engine/base/callback.h"
#include "engine/scene/handlers.h"
#include "engine/scene/slot.h"
#include "engine/tween/ease.h"

// Drives something of its object by a factor from 0 to 1. In a template it starts when the object is shown; from code
// each kind has a Begin:
//
//   TweenAlpha::Begin(panel, 0.3f, 0).whenDone(On(this, [this] { Close(); }));
//   co_await TweenAlpha::Begin(panel, 0.3f, 0);
//
// A run that has ended switches the tweener off, so that it is not repeated when the object is shown again.
class Tweener : public Component {
    COMPONENT(Tweener, Component)
public:
    enum class Repeat { Once, Loop, PingPong };

    FIELD(float, duration) = 1;
    FIELD(float, delay) = 0;
    FIELD(Ease, ease) = Ease::Linear;
    FIELD(Repeat, repeat) = Repeat::Once;
    FIELD(bool, ignoresTimeScale) = true;  // panels open in a paused battle too
    FIELD(Handlers, onFinished);           // of every run
    SLOT(Object, eventReceiver);           // hears of changes by messages

    // From where it stands to the end, or back to the start.
    void playForward() { play(true); }
    void playReverse() { play(false); }
    // Puts the start value on the target.
    void reset();
    void restart() { reset(), playForward(); }
    // Ends the run with its last value.
    void finish();
    void sample(float time, bool isFinished);

    // Runs when the running animation ends, or at once when there is none; never after a new Begin.
    void whenDone(Callback<> f);
    bool done() const { return !enabled(); }

    // Step of the frame loop: what was started after the motions of this frame is not drawn without its first value.
    static void showFirstValues();

protected:
    virtual void OnUpdate(float factor, bool isFinished) {}

    // What every Begin does: finds the tweener on the object or adds one, as new, and runs it from its value to
    // another. Without a duration the end value is there at once.
    template <class T>
    static T& start(Object& object, float duration) {
        T& t = object.getOrAdd<T>();
        t.renew(duration);
        return t;
    }
    template <class T, class Value>
    static T& run(Object& object, float duration, Value to) {
        T& t = start<T>(object, duration);
        t.from = t.value();
        t.to = to;
        t.finishIfInstant();
        return t;
    }
    void finishIfInstant();
    // Of the frame, by the clock that it follows.
    float frameTime() const;

    void onEnabled() override;
    void onMotion() override;

private:
    void renew(float duration);
    void play(bool forward);
    void advance(float seconds);
    void end();

    float time_ = 0;  // share of the duration
    float waited_ = 0;
    bool isForward_ = true;
    bool hasBegun_ = false;  // its first value was on the target
    Callback<> whenDone_;
};
