// Makes, hides, shows, copies, moves and destroys objects at random, from inside every callback and from tasks, while
// restless fingers press, drag and type.
//   soak [seconds] [seed]
// Built with sanitizers: any use of what is gone ends the program with a report.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/base/log.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/scene/scene.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/button.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_input.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_slider.h"
#include "engine/toolkit/ui_stack.h"
#include "engine/toolkit/ui_table.h"

namespace {

// One generator serves all choices, so a seed repeats the same sequence of draws. Adding or
// removing a single draw shifts all the choices after it.
std::mt19937 dice;
// Gives 0 to n - 1. n must be above 0, since the remainder of a division by 0 is undefined.
int below(int n) { return int(dice() % unsigned(n)); }

// Each callback of the engine ends in act(), so a change can happen in the middle of creating,
// hiding, drawing or destroying something else.
class Restless : public Component, public TouchEvents {
    COMPONENT(Restless, Component)
public:
    // Set by change() on what it makes; the roots from buildScene() start without one.
    SLOT(Restless, friendly);
    // Grows with each object made here and is not tidied, so references to destroyed objects
    // collect in it.
    FIELD(List<Ref<Object>>, known);

protected:
    void onCreated() override { act(); }
    void onEnabled() override { act(); }
    void onFirstFrame() override { act(); }
    void onFrame() override { act(); }
    void onLateFrame() override { act(); }
    void onFixedStep() override { act(); }
    void onDisabled() override { act(); }
    void onDestroyed() override { act(); }

    void onPressed(bool) override { act(); }
    void onClicked() override { act(); }
    void onDragged(Vec2) override { act(); }
    void onDraggedOver(Object&) override { act(); }
    void onDropped(Object&) override { act(); }
    void onSelected(bool) override { act(); }
    void onTyped(std::string_view) override { act(); }

private:
    void dress(Object& o);
    void act();
    void change(Object& o);
    Routine wander(Ref<Object> other);
};

// Behaves like its base except for the constant; one new object in eight gets it.
class RestlessController : public Restless {
    COMPONENT(RestlessController, Restless)
public:
    static constexpr bool kController = true;
};

DEFINE_COMPONENT(Restless)
DEFINE_COMPONENT(RestlessController)

// Any object that is still there, by following random references.
Ref<Object> someone(const List<Ref<Object>>& known) {
    // Null for an empty list, which also keeps below() from being called with 0. The chosen object
    // may be gone as well, so act() and dress() test the result before using it.
    return known.empty() ? nullptr : known[size_t(below(known.count()))];
}

// The reference comes by value because the routine outlives the call: it lives on in the routine's
// own frame while that waits.
Routine Restless::wander(Ref<Object> other) {
    for (int steps = below(20); steps > 0; steps--) {
        switch (below(5)) {
            case 0: co_await Wait::frame(); break;
            case 1: co_await Wait::seconds(below(10) * 0.01); break;
            case 2: co_await Wait::endOfFrame(); break;
            // Ends at once when the other is gone, otherwise with one chance in four per check.
            // Without the first half it could go on waiting for something that no longer exists.
            case 3: co_await Wait::until([other] { return !other || below(4) == 0; }); break;
            case 4: co_await wander(other); break;
        }
        // This may destroy the other, so the next line can meet a dead reference even after a wait
        // that ended with a living one.
        act();
        other->turn({0, 0, 1});  // raises an error once the other is gone
    }
}

// Gives it looks and something to touch.
void Restless::dress(Object& o) {
    o.add<TouchArea>();
    // Five of nine draws end in the plain widget; the other kinds get one each.
    switch (below(9)) {
        case 0: o.add<UIPanel>().clips(below(2)); break;
        case 1: o.add<UIStack>(); break;
        case 2: o.add<UITable>(); break;
        case 3: o.add<UILabel>().text("soak"); break;
        default: o.add<UIWidget>().stretch(float(below(2))); break;
    }
    // Bound to this component and not to the dressed object, so touching o makes its maker act,
    // and the two can die in either order.
    const auto restless = On(this, [this] { act(); });
    if (UIWidget* const w = o.get<UIWidget>(); w && below(3) == 0) {
        Anchor a{.left = 1, .right = float(below(100))};
        // The new object is already in known when change() calls this, so an anchor may point at
        // its own widget. The other may also have no widget at all.
        if (const Ref<Object> other = someone(known)) a.to = other->get<UIWidget>();
        w->anchor(a);
        w->onPainted = restless;
    }
    switch (below(6)) {
        case 0: o.add<Button>().onClick.add(restless); break;
        case 1: o.add<Toggle>().onChange.add(restless), o.get<Toggle>()->group = below(3); break;
        case 2: o.add<UISlider>().onChange.add(restless); break;
        case 3: o.add<UIInput>().onChange.add(restless); break;
        default: break;
    }
}

void Restless::act() {
    // Two calls in three do nothing. A change can call back into act() at once, and this keeps
    // such chains short.
    if (below(3)) return;
    const Ref<Object> target = below(2) ? Ref<Object>(object()) : someone(known);
    // Has to stay the last step: the change may destroy this very component, and nothing after it
    // could touch a member.
    if (target) change(*target);
}

void Restless::change(Object& o) {
    switch (below(16)) {
        case 0:
        case 1:
        case 2:
            // Three draws in 16 make something, while two in 16 destroy, plus a quarter of one
            // more, so the number is capped.
            if (World::objectCount() < 400) {
                Object& made = Object::make("made", below(4) ? &o : nullptr);
                Restless& r = below(8) ? made.add<Restless>() : made.add<RestlessController>();
                r.friendly = this;
                // The new one knows itself, its maker and the target, which gives it references in
                // a circle from the start.
                r.known = {object(), o, made};
                known.add(made);
                if (below(2)) dress(made);
            }
            break;
        case 3: o.active(false); break;
        case 4:
        case 5: o.active(true); break;
        case 6: o.destroy(); break;
        case 7: o.destroyAfter(below(10) * 0.01); break;
        case 8:
            // One change in 64 (1/16 * 1/4) destroys without waiting for the frame to end, perhaps
            // the object whose callback is running.
            if (below(4) == 0) o.destroyNow();
            break;
        case 9:
            if (World::objectCount() < 300) o.copy(below(2) ? &o : nullptr);
            break;
        case 10: o.parent(someone(known), below(2)); break;
        case 11: enabled(below(2)); break;
        case 12:
            if (o.isActiveInScene() && Tasks::count() < 500) startTask(wander(o));
            break;
        case 13: stopTasks(); break;
        case 14: callLater("act", below(5) * 0.01, [this] { act(); }); break;
        case 15: friendly->enabled(true), o.position({float(below(100)), 0}); break;
    }
}

void buildScene() {
    for (int i = 0; i < 20; i++) {
        Object& root = Object::make("root");
        // The roots 0, 8 and 16 carry a user interface; the other 17 are plain.
        if (i % 8 == 0) root.add<UIRoot>(), root.add<UIPanel>();
        root.add<Restless>();
    }
}

void touch() {
    using What = InputEvent::What;
    // Move stands twice, so it comes up in two draws of seven. The kinds follow no order: an Up
    // may come without a Down.
    constexpr What kinds[] = {What::Down, What::Move, What::Move, What::Up, What::Cancel, What::Hover, What::Typed};
    // Points lie within 100 of the middle of the 1600 by 900 screen opened in main(): x from 700
    // to 899, y from 350 to 549.
    const Vec2 middle{800, 450}, place{float(below(200)) - 100, float(below(200)) - 100};
    Input::send({.what = kinds[below(7)], .finger = below(3) - 1, .position = middle + place, .text = "x"});
}

}  // namespace

int main(int argc, char** argv) {
    const double seconds = argc > 1 ? std::atof(argv[1]) : 3;
    dice.seed(argc > 2 ? unsigned(std::atoi(argv[2])) : 1);
    setLogHandler({});  // dead references are part of the game
    Screen::open(Screen::Kind::Blind, 1600, 900);
    Scene::define("soak", buildScene);
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    long frames = 0;
    for (; std::chrono::steady_clock::now() < end; frames++) {
        if (frames % 50 == 0) Scene::load("soak");
        // Gives 0, 0.75 or 1.5, so game time sometimes stands still while frames go on.
        GameClock::timeScale(below(3) * 0.75f);
        for (int i = below(6); i > 0; i--) touch();
        // The length of a frame, 0 to 39 milliseconds, is drawn too and not measured. The real
        // clock decides only how many frames are run.
        runFrame(below(40) * 0.001);
    }
    // With the world cleared, any object still counted was left over, and the program ends with 1.
    World::clear();
    if (World::objectCount() != 0) return std::puts("objects were left behind"), 1;
    std::printf("soak: %ld frames\n", frames);
    return 0;
}
