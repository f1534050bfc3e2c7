#include "engine/input/system_events.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/device/clipboard.h"
#include "engine/frame/frame.h"
#include "engine/input/input.h"
#include "engine/toolkit/ui_input.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {
void push(SDL_Event e) { SDL_PushEvent(&e); }
void pushMouse(uint32_t type, int x, int y, uint32_t which = 0) {
    SDL_Event e{};
    e.type = type;
    e.button.which = which, e.button.button = SDL_BUTTON_LEFT, e.button.x = x, e.button.y = y;
    push(e);
}
void pushWindow(uint8_t what) {
    SDL_Event e{};
    e.type = SDL_WINDOWEVENT;
    e.window.event = what;
    push(e);
}
void pushKey(SDL_Keycode code, uint16_t with = KMOD_NONE) {
    SDL_Event e{};
    e.type = SDL_KEYDOWN, e.key.keysym.sym = code, e.key.keysym.mod = with;
    push(e);
}
void pushText(uint32_t type, const char* text) {
    SDL_Event e{};
    e.type = type;
    SDL_strlcpy(type == SDL_TEXTINPUT ? e.text.text : e.edit.text, text, SDL_TEXTINPUTEVENT_TEXT_SIZE);
    push(e);
}
}  // namespace

TEST(SystemEvents, BecomeTouchesKeysAndTexts) {
    NEEDS_SCREEN(400, 200);
    resetAll();
    player::frames(1);
    pushMouse(SDL_MOUSEBUTTONDOWN, 100, 150);
    pushMouse(SDL_MOUSEBUTTONDOWN, 1, 1, SDL_TOUCH_MOUSEID);  // the shadow of a finger
    SDL_Event finger{};
    finger.type = SDL_FINGERDOWN, finger.tfinger.fingerId = 3, finger.tfinger.x = 0.5f, finger.tfinger.y = 0.25f;
    push(finger);
    SDL_Event key{};
    key.type = SDL_KEYDOWN, key.key.keysym.sym = SDLK_AC_BACK;
    push(key);
    player::frames(1);
    ASSERT_EQ(Input::touches().size(), 2u);
    EXPECT_EQ(Input::touches().front().position, Vec2(100, 50));
    EXPECT_EQ(Input::touches().back().position, Vec2(200, 150));
    EXPECT_TRUE(Input::isHeld(Key::Escape));

    int inFront = 0;
    SystemEvents::focusChanged.add([&](bool isInFront) { inFront += isInFront ? 1 : -10; });
    pushWindow(SDL_WINDOWEVENT_FOCUS_LOST), pushWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    player::frames(2);
    EXPECT_EQ(inFront, -9);
    EXPECT_TRUE(Input::touches().empty()) << "their end would never come";

    SDL_Event quit{};
    quit.type = SDL_QUIT;
    push(quit), player::frames(1);
    EXPECT_TRUE(isQuitting());
    resetAll();
}

TEST(SystemEvents, AKeyIsNeverBothTypedAndComposed) {
    NEEDS_SCREEN(400, 200);
    resetAll();
    UIInput& input = Object::make("name").add<UIInput>();
    UILabel& label = Object::make("label", input.object()).add<UILabel>();
    input.label = &label;
    Input::select(&input.object());
    const auto type = [](const char* letter, bool methodIsLate) {
        pushKey(letter[0]), pushText(SDL_TEXTINPUT, letter);
        SystemEvents::take(methodIsLate);
        player::frames(1);
    };
    type("a", false);
    EXPECT_EQ(label.text(), "a");
    type("n", true), type("i", true);
    pushText(SDL_TEXTEDITING, "ni");
    player::frames(100);
    EXPECT_EQ(label.text(), "ani");
    EXPECT_EQ(input.value(), "a") << "the busy input method took them";
    pushText(SDL_TEXTEDITING, ""), pushText(SDL_TEXTINPUT, "你");
    player::frames(1);
    EXPECT_EQ(input.value(), "a你");

    type("b", true), type("c", false);
    EXPECT_EQ(input.value(), "a你bc") << "it did not want them";
    type("d", true), player::frames(100);
    EXPECT_EQ(input.value(), "a你bcd") << "it never answered";
    resetAll();
}

TEST(SystemEvents, AFieldTakesWhatWasCopied) {
    NEEDS_SCREEN(400, 200);
    resetAll();
    UIInput& input = Object::make("code").add<UIInput>();
    Input::select(&input.object());
    Clipboard::text("WISP100001\n");
    pushKey(SDLK_v), player::frames(1);
    EXPECT_EQ(input.value(), "") << "the letter comes as a text";
    pushKey(SDLK_v, KMOD_LCTRL), player::frames(1);
    EXPECT_EQ(input.value(), "WISP100001");
    resetAll();
}
