#pragma once

// The drawing context. There is at most one; every loss and every new one changes the number.
struct Gpu {
    static int context;  // 0 while nothing can be drawn
};
