#pragma once
#include <string>
#include <string_view>

#include "engine/input/input.h"

// A player made of code, for tests and the command line. What it does arrives with the next frame.
class Hand {
public:
    // Clicks what a player would see under that name, id or text: the first object that can be touched, or that holds
    // one. "shop/buy" means the "buy" inside of "shop". Raises an error that says why nothing can be clicked.
    static void click(std::string_view name);
    static void click(const Object& object);
    static void clickAt(Vec2 pixel);
    // The names of all that can be clicked now, for messages: "StartButton, menuButton".
    static std::string clickable();

    static void press(Vec2 pixel);
    static void moveTo(Vec2 pixel);
    static void release();

    static void type(std::string_view text);
    static void key(Key key);

    // Where to touch an object, in pixels of the screen.
    static Vec2 placeOf(const Object& object);
};
