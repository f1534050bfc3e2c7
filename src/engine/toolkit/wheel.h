#pragma once
#include "engine/base/vector.h"

// The mouse's wheel was turned over a pixel of the screen, by so many notches to the right and away from the player:
// the list there follows.
void turnWheel(Vec2 pixel, Vec2 notches);
