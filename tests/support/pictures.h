#pragma once
#include <string>

#include "engine/draw/color.h"
#include "engine/draw/pixels.h"

// A hidden screen of this size with an empty canvas; the test is skipped where the machine cannot draw.
#define NEEDS_SCREEN(width, height) \
    if (!openTestScreen(width, height)) GTEST_SKIP() << "this machine cannot draw"
bool openTestScreen(int width, int height);

// The screen's picture, also written to build/pictures/NAME.png so that people can look at it.
Pixels takePicture(const std::string& name);

// Of the pixel x from the left and y from the bottom.
Color colorAt(const Pixels& picture, int x, int y);
