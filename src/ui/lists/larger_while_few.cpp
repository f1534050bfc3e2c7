#include "ui/lists/larger_while_few.h"

#include <algorithm>

DEFINE_COMPONENT(LargerWhileFew)

float LargerWhileFew::scaleFor(Vec2 window, Vec2 cell, int count) const {
    float best = 1;
    for (int lines = 1; lines <= count; lines++) {
        const int perLine = (count + lines - 1) / lines;
        best = std::max(best, std::min(window.x / (cell.x * float(perLine)), window.y / (cell.y * float(lines))));
    }
    return best > 1 ? std::min(best * 0.999f, most) : 1;  // a whole number of them still fits a line
}
