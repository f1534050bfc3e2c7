#pragma once
#include <map>
#include <memory>

#include "engine/draw/batcher.h"

class Program;
struct Shader;

// Puts canvases on the drawing context's framebuffers.
class Renderer {
public:
    Renderer();
    ~Renderer();

    // On the screen rows run from the bottom, in a texture from the top.
    enum class Rows { FromBottom, FromTop };
    void draw(const Canvas& canvas, int width, int height, unsigned framebuffer, Rows rows);
    int drawCalls() const { return drawCalls_; }  // of the last picture

private:
    void draw(const Batch& batch);
    const Program& programFor(const Shader& shader);

    Batcher batcher_;
    std::map<const Shader*, std::unique_ptr<Program>> programs_;
    unsigned buffers_[2] = {};
    unsigned white_ = 0;
    float scale_[4] = {};
    int drawCalls_ = 0;
};
