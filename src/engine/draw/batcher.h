#pragma once
#include <vector>

#include "engine/draw/canvas.h"

// Quads of one draw call, in pixels.
struct Batch {
    const DrawRun* key;
    std::vector<Vertex> corners;
    Rect bounds;
};

// Turns commands into few draw calls: places the quads, cuts them to their clip rectangle, and joins runs of
// different lists where the picture stays the same.
class Batcher {
public:
    // Valid until the next call or the end of the commands.
    const std::vector<Batch>& batches(const std::vector<DrawCommand>& commands, Vec2 size);

private:
    void add(const DrawCommand& command, const DrawRun& run, const Rect& screen);
    Batch& placeFor(const DrawRun& run, const Rect& area);

    std::vector<Batch> batches_;
    std::vector<std::vector<Vertex>> spare_;  // keeps its memory from frame to frame
    std::vector<Vertex> sharp_, cut_, faded_;
};
