#pragma once
#include "engine/camera/drawable.h"
#include "engine/draw/atlas.h"
#include "engine/draw/material.h"
#include "engine/records/value_types.h"
#include "engine/template/checked.h"

// Sparks, dust or petals: small pictures that fly out of the object's place, each for a while. They begin anew each
// time they are shown.
//   <object component="Particles" atlas="2D/ui" sprite="spark" rate="40" life="1" speed="100,200" direction="60,120"
//           gravity="200" size="24,4" startColor="#ffd040" endColor="#ff400000"/>
class Particles : public Drawable, public Checked {
    COMPONENT(Particles, Drawable)
public:
    FIELD(Shared<Atlas>, atlas);
    FIELD(Text, sprite);
    FIELD(Shared<Material>, material);    // "Additive" for light
    FIELD(float, rate) = 10;              // new ones a second
    FIELD(int, maxCount) = 100;           // at one time
    FIELD(int, total) = 0;                // then it ends; 0: never
    FIELD(float, life) = 1;               // seconds
    FIELD(Vec2, speed) = { 100, 100 };    // least and most, units a second
    FIELD(Vec2, direction) = { 0, 360 };  // from and to, degrees; 0 is right and 90 is up
    FIELD(float, gravity) = 0;            // downwards, units a second and second
    FIELD(Vec2, size) = { 16, 16 };       // at its start and end
    FIELD(Color, startColor);
    FIELD(Color, startColor2) = kTransparent;  // unless it is this, each begins between the two
    FIELD(Color, endColor) = { 1, 1, 1, 0 };
    FIELD(bool, ignoreTimeScale) = false;  // flies on while the game pauses

    size_t count() const { return flying_.size(); }
    const DrawList& drawList() override;
    std::string mistake() const override;

protected:
    void onEnabled() override;
    void onMotion() override;

private:
    struct Particle {
        float age;
        Vec2 speed;
        Color color;
    };
    void emit();

    std::vector<Particle> flying_;  // the oldest first
    float due_ = 0;                 // how many should have begun by now
    int begun_ = 0;
    DrawList list_;
    bool isPainted_ = false;
};
