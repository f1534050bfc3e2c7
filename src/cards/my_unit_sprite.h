#pragma once
#include "core/title_step.h"

// The shared display of characters.
class MyUnitSprite {
public:
    // Makes the figures of the player's teams ready for battles.
    static void PreloadBtChar_team() {}
    // Lets go of the figures that were made ready for battles.
    static void DestroyPreloadBtChar() {}

private:
    inline static const TitleStep atTitle{DestroyPreloadBtChar};
};
