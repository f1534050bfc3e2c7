#pragma once

// The drawing context, of which there is at most one.
struct Gpu {
    // Another number for every context; 0 while nothing can be drawn.
    static int context;
    // For each change of a texture or material; larger than all before.
    static unsigned long nextRevision();
};
