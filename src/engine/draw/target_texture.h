#pragma once
#include "engine/draw/canvas.h"
#include "engine/draw/texture.h"

// A texture that is drawn into: fill its canvas, then call draw(). Whatever shows it then shows the new picture.
class TargetTexture : public Texture {
public:
    // More samples a pixel smooth the edges, as far as the driver has them.
    TargetTexture(int width, int height, int samples = 1) : Texture(width, height), samples_(samples) {}
    ~TargetTexture() override;

    Canvas canvas;
    void draw();
    Pixels pixels() const override;

protected:
    void upload(bool isNew) override;

private:
    void makeFramebuffers();

    int samples_;
    unsigned framebuffer_ = 0;
    unsigned sampled_ = 0, samplePixels_ = 0;  // where it is drawn first; none: at once into the texture
    int framebufferContext_ = 0;
};
