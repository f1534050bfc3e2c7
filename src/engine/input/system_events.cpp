/*
 * Takes the events SDL has gathered and translates them into the engine's own, with places in
 * pixels from the lower left corner. Nearly all go through Input::send and are handled later in
 * the same delivery; quitting, focus and the wheel act at once. Letters that come while the input
 * method is slow are held back until a later event or the passing of time shows whether they were
 * meant.
 */
#include "engine/input/system_events.h"

#include <SDL.h>

#include "engine/base/reset.h"
#include "engine/device/clipboard.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/toolkit/wheel.h"

Signal<bool> SystemEvents::focusChanged;
static const ResetStep reset([] { SystemEvents::focusChanged.clear(); });

namespace {

using What = InputEvent::What;

// The system counts mouse places in units of its own, from the upper left corner.
Vec2 mousePlace(int x, int y) {
    int w = 1, h = 1;
    SDL_GetWindowSize(Screen::window(), &w, &h);
    // In a window 800 units wide with a screen of 1600 by 1200 pixels the scale is 2, and the
    // mouse at (100, 50) becomes (200, 1100).
    const float scale = float(Screen::width()) / float(std::max(1, w));
    return {float(x) * scale, float(Screen::height()) - float(y) * scale};
}

Key keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        // The back button of a phone thus does what Escape does.
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_TAB: return Key::Tab;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        default: return Key::Other;
    }
}

void takeMouse(const SDL_MouseButtonEvent& e, What what) {
    // SDL also reports touches as mouse events; without this check, one tap would press twice.
    if (e.which != SDL_TOUCH_MOUSEID && e.button == SDL_BUTTON_LEFT)
        Input::send({.what = what, .position = mousePlace(e.x, e.y)});
}

void takeFinger(const SDL_TouchFingerEvent& e, What what) {
    // SDL gives finger places as shares from 0 to 1, counted from the top: (0.25, 0.25) on 1600 by
    // 1200 pixels is (400, 900).
    const Vec2 place{e.x * float(Screen::width()), (1 - e.y) * float(Screen::height())};
    Input::send({.what = what, .finger = int(e.fingerId), .position = place});
}

void takeFocus(bool isInFront) {
    // The release would never come.
    if (!isInFront)
        for (const Touch& t : Input::touches()) Input::send({.what = What::Cancel, .finger = t.finger});
    // Listeners hear of this at once, before the cancels queued above are delivered.
    SystemEvents::focusChanged(isInFront);
}

// The input method sees each key first, but SDL waits only this long for its answer; then the key's letter counts as
// typed. A busy method composes with it all the same, and a stray letter would stand before its word.
constexpr Uint32 kMethodsTime = 300;  // milliseconds
constexpr double kUntilUnwanted = 1;  // seconds
std::string lateLetters;              // until it is clear whose they are
double lettersSince = 0;

void takeLateLetters() {
    // The exchange empties the store, so no letter is sent twice.
    if (!lateLetters.empty()) Input::send({.what = What::Typed, .text = std::exchange(lateLetters, {})});
}

void takeTyped(const char* text, bool methodIsLate) {
    // Text that comes in time drops letters still held back. If a key press came before it in
    // time, that press has already sent them.
    if (!methodIsLate) return lateLetters.clear(), Input::send({.what = What::Typed, .text = text});
    lateLetters += text;
    // Each late letter starts the waiting time anew for all of them.
    lettersSince = GameClock::realTime();
}

void takeComposing(const char* text) {
    // A word being composed shows that the method took the letters itself. An empty text proves
    // nothing and leaves them waiting.
    if (*text) lateLetters.clear();
    Input::send({.what = What::Composing, .text = text});
}

void takeOne(const SDL_Event& e, bool methodIsLate) {
    switch (e.type) {
        case SDL_QUIT: return quitProgram();
        case SDL_WINDOWEVENT:
            if (e.window.event == SDL_WINDOWEVENT_FOCUS_LOST) takeFocus(false);
            if (e.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) takeFocus(true);
            return;
        case SDL_MOUSEBUTTONDOWN: return takeMouse(e.button, What::Down);
        case SDL_MOUSEBUTTONUP: return takeMouse(e.button, What::Up);
        case SDL_MOUSEMOTION:
            if (e.motion.which == SDL_TOUCH_MOUSEID) return;
            // Without the left button held, a motion is only a hover and moves no touch.
            return Input::send({.what = e.motion.state & SDL_BUTTON_LMASK ? What::Move : What::Hover,
                                .position = mousePlace(e.motion.x, e.motion.y)});
        case SDL_MOUSEWHEEL:
            return turnWheel(mousePlace(e.wheel.mouseX, e.wheel.mouseY), {e.wheel.preciseX, e.wheel.preciseY});
        case SDL_FINGERDOWN: return takeFinger(e.tfinger, What::Down);
        case SDL_FINGERMOTION: return takeFinger(e.tfinger, What::Move);
        case SDL_FINGERUP: return takeFinger(e.tfinger, What::Up);
        case SDL_KEYDOWN:
            // A key that comes in time releases the waiting letters first, so they keep their
            // place before whatever this key does.
            if (!methodIsLate) takeLateLetters();
            // Pasting arrives as typed text, and no KeyDown is sent for the V.
            if (e.key.keysym.sym == SDLK_v && e.key.keysym.mod & (KMOD_CTRL | KMOD_GUI))
                return Input::send({.what = What::Typed, .text = Clipboard::text()});
            return Input::send({.what = What::KeyDown, .key = keyOf(e.key.keysym.sym)});
        case SDL_KEYUP: return Input::send({.what = What::KeyUp, .key = keyOf(e.key.keysym.sym)});
        case SDL_TEXTINPUT: return takeTyped(e.text.text, methodIsLate);
        case SDL_TEXTEDITING: return takeComposing(e.edit.text);
        // SDL leaves the long text to the receiver, who has to free it; the event sent before that
        // holds its own copy.
        case SDL_TEXTEDITING_EXT: takeComposing(e.editExt.text); return SDL_free(e.editExt.text);
        default: return;
    }
}

}  // namespace

void SystemEvents::take() {
    if (!Screen::window()) return;
    // Only the pumping is timed, since that is where SDL waits for the input method. From 300 ms
    // on, the whole batch counts as late.
    const Uint32 start = SDL_GetTicks();
    SDL_PumpEvents();
    take(SDL_GetTicks() - start >= kMethodsTime);
}

void SystemEvents::take(bool methodIsLate) {
    // Peeping does not pump, so no further wait can slip in that was not measured.
    for (SDL_Event e; SDL_PeepEvents(&e, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0;) takeOne(e, methodIsLate);
    // Letters held since 12.0 s go out in the first frame after 13.0 s if nothing has claimed
    // them.
    if (GameClock::realTime() > lettersSince + kUntilUnwanted) takeLateLetters();
}

void SystemEvents::typesAt(const Rect& place) {
    if (!Screen::window()) return;
    int w = 1, h = 1;
    SDL_GetWindowSize(Screen::window(), &w, &h);
    const float scale = float(w) / float(std::max(1, Screen::width()));
    // The way back from pixels to window units: at scale 0.5 and a height of 1200, a top edge at
    // 1100 becomes y = 50.
    const SDL_Rect area{int(place.x * scale), int((float(Screen::height()) - place.top()) * scale),
                        int(place.width * scale), int(place.height * scale)};
    static SDL_Rect told{};
    // Remembers the last area, so a call in every frame bothers the system only when the place
    // changes.
    if (!SDL_RectEquals(&area, &told)) SDL_SetTextInputRect(&(told = area));
}

void SystemEvents::startTyping() {
    if (Screen::window()) SDL_StartTextInput();
}

void SystemEvents::stopTyping() {
    if (Screen::window()) SDL_StopTextInput();
}
