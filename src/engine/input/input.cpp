/*
 * Collects input events in a queue and hands them out once a frame. Pointer events go to Touches,
 * while keys and text go to the selected object; keys are also noted in sets for code that asks
 * later in the frame. Held keys stay until their release, but the sets of keys that went down or
 * up last for one frame.
 */
#include "engine/input/input.h"

#include <algorithm>
#include <set>

#include "engine/base/reset.h"
#include "engine/input/system_events.h"
#include "engine/input/touch_events.h"

namespace {
struct State {
    std::vector<InputEvent> sent;
    std::set<Key> held, down, up;  // down and up: in this frame
    Vec3 acceleration;
};
State& state() {
    // Made at first use and never destroyed, so it can be used while other statics are being set
    // up or torn down.
    static auto& s = *new State();
    return s;
}
const ResetStep reset([] { state() = State(); });

void deliverOne(const InputEvent& e) {
    using What = InputEvent::What;
    switch (e.what) {
        case What::Down: return Touches::down(e.finger, e.position);
        case What::Move: return Touches::move(e.finger, e.position);
        case What::Up: return Touches::up(e.finger, e.position);
        case What::Cancel: return Touches::cancel(e.finger);
        case What::Hover: return Touches::hover(e.position);
        case What::KeyDown:
            state().held.insert(e.key);
            state().down.insert(e.key);
            return TouchEvents::tell(Input::selected(), [&](TouchEvents& t) { t.onKeyPressed(e.key); });
        case What::KeyUp:
            // A release counts only if the key is still held, so after keep() took it out, wentUp
            // stays false.
            if (state().held.erase(e.key)) state().up.insert(e.key);
            return;
        case What::Typed: return TouchEvents::tell(Input::selected(), [&](TouchEvents& t) { t.onTyped(e.text); });
        case What::Composing:
            return TouchEvents::tell(Input::selected(), [&](TouchEvents& t) { t.onComposing(e.text); });
    }
}
}  // namespace

const std::list<Touch>& Input::touches() { return Touches::all(); }
bool Input::pointerWentDown() { return std::ranges::any_of(touches(), &Touch::beganNow); }
bool Input::anythingWentDown() { return pointerWentDown() || !state().down.empty(); }
bool Input::isHeld(Key key) { return state().held.contains(key); }
bool Input::wentDown(Key key) { return state().down.contains(key); }
bool Input::wentUp(Key key) { return state().up.contains(key); }
void Input::keep(Key key) { state().held.erase(key); }
Vec3 Input::acceleration() { return state().acceleration; }
void Input::acceleration(Vec3 reading) { state().acceleration = reading; }

Ref<Object> Input::selected() { return Touches::selected(); }
void Input::select(const Ref<Object>& object) { Touches::select(object); }
void Input::send(InputEvent event) { state().sent.push_back(std::move(event)); }

void Input::deliver() {
    Touches::beginFrame();
    state().down.clear();
    state().up.clear();
    // Has to come before the queue is emptied below, or the system's events would wait one more
    // frame.
    SystemEvents::take();
    // The queue is swapped out first, so what a handler sends lands in the new one and waits for
    // the next frame, and the loop's list does not change under it.
    for (const InputEvent& e : std::exchange(state().sent, {})) deliverOne(e);
}
