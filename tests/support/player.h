#pragma once
#include <functional>
#include <string_view>

#include "engine/input/hand.h"

// Plays the program: what Hand does, with the frames that it takes.
namespace player {
void frames(int count);
// Runs frames until the condition holds; false when it does not within so many seconds of the game's time.
bool waitFor(const std::function<bool()>& condition, double seconds = 30);

bool tryClick(std::string_view name);
// As soon as it can be clicked; a test failure when that takes too long.
void click(std::string_view name);
void click(const Object& object);
void drag(Vec2 from, Vec2 to, int frames = 6);  // in pixels
// A finger of its own beside the mouse, which does all else. It lifts where it went down.
void press(int finger, std::string_view name);
void press(int finger, const Object& object);
void lift(int finger);
void type(std::string_view text);
void key(Key key);
}  // namespace player
