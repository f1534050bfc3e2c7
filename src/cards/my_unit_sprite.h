#pragma once

// The shared display of characters.
class MyUnitSprite {
public:
    // Lets go of the figures that were made ready for battles.
    static void DestroyPreloadBtChar() {}
};
