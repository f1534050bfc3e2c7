#pragma once
#include <gtest/gtest.h>

#include "engine/base/reset.h"

// A test of game rules: it begins with empty tables and without a player.
struct GameTest : testing::Test {
    GameTest() { resetAll(); }
    ~GameTest() override { resetAll(); }
};
