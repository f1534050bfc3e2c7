#pragma once
#include "engine/toolkit/ui_texture.h"

// Plays the texture beside it as a film: a sheet of pictures, line by line from the top.
class AnimatedUV : public Component {
    COMPONENT(AnimatedUV, Component)
public:
    FIELD(int, width) = 1;  // pictures in a line, and lines
    FIELD(int, height) = 1;
    FIELD(float, playSpeed) = 0.1f;  // seconds a picture
    FIELD(bool, isLoop) = true;      // otherwise its object goes after the last one

protected:
    void onFrame() override;

private:
    float life = 990;  // the first frame already shows the next picture
    int count = 0;
};

// Lets the texture beside it run, repeating, through its widget. A widget has one material with one texture: effects
// on others change nothing.
class FXRollingUV : public Component {
    COMPONENT(FXRollingUV, Component)
public:
    FIELD(Vec2, uvAnimationRate) = { 1, 0 };  // of its size, a second
    FIELD(Vec2, uvOffset);
    FIELD(int, materialIndex) = 0;
    FIELD(Text, textureName) = "_MainTex";
    FIELD(bool, OverwriteOrderLayer) = false;
    FIELD(int, OrderLayer) = 0;  // the widget's depth

protected:
    void onLateFrame() override;
};

// Cuts everything on a panel to a mask that lies over the whole picture.
class TextureClipAdder : public Component {
    COMPONENT(TextureClipAdder, Component)
public:
    FIELD(Shared<Texture>, clipMask);

protected:
    void onFirstFrame() override;
};
