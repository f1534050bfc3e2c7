/*
 * Tries each number of lines and picks the cell scale that fits the window.
 */
#include "ui/lists/larger_while_few.h"

#include <algorithm>

DEFINE_COMPONENT(LargerWhileFew)

LargerWhileFew::Fit LargerWhileFew::fit(Vec2 window, Vec2 cell, int count) const {
    constexpr float kAsGood = 0.93f;  // then more lines fill the window better
    Fit best;
    for (int lines = 1; lines <= count; lines++) {
        const int perLine = (count + lines - 1) / lines;
        const float scale = std::min({window.x / (cell.x * float(perLine)), window.y / (cell.y * float(lines)), most});
        // After 1.5 with one line, two lines win from just above 1.395; scales up to 1 never do.
        if (scale > std::max(1.f, best.scale * kAsGood)) best = {scale, perLine};
    }
    return best;
}
