#pragma once
#include "engine/draw/canvas.h"
#include "engine/records/value_types.h"
#include "engine/scene/object.h"

class Drawable;
class TargetTexture;

// Shows what lies in front of it, on the screen or in a texture. It looks along z and knows no perspective.
class Camera : public Component {
    COMPONENT(Camera, Component)
public:
    FIELD(float, orthographicSize) = 540;  // half the height of what it shows, in units of the world
    FIELD(int, depth) = 0;                 // later ones draw over earlier ones
    FIELD(int, layers) = -1;               // one bit a layer
    FIELD(bool, clears) = true;
    FIELD(Color, background) = kBlack;
    Shared<TargetTexture> target;  // none: the screen

    Vec2 pixelSize() const;
    Affine toPixels() const;
    // Pixels count from the lower left corner of the picture.
    Vec2 toPixel(Vec3 world) const { return toPixels().point(world.xy()); }
    Vec3 toWorld(Vec2 pixel) const { return Vec3(toPixels().inverse().point(pixel), 0); }

    // Whether it shows what lies on that object's layer.
    bool sees(const Object& o) const { return layers >> (o.layer() & 31) & 1; }
    // Those that draw on the screen, the front one first.
    static std::vector<Camera*> onScreen();

    // Now, instead of with the frame.
    void render();
    // The frame's drawing: off-screen cameras first.
    static void renderAll();

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    void draw(Canvas& canvas, const std::vector<Drawable*>& drawables) const;
};
