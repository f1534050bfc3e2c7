#pragma once
#include "engine/draw/canvas.h"
#include "engine/draw/texture.h"

// A texture that is drawn into: fill its canvas, then call draw(). Whatever shows it then shows the new picture.
class TargetTexture : public Texture {
public:
    TargetTexture(int width, int height) : Texture(width, height) {}
    ~TargetTexture() override;

    Canvas canvas;
    void draw();
    Pixels pixels() const override;

protected:
    void upload(bool isNew) override;

private:
    unsigned framebuffer_ = 0;
    int framebufferContext_ = 0;
};
