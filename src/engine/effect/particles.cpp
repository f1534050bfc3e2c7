/*
 * Lets particles begin at a steady rate, age and vanish, and draws them as one batch of quads.
 * onMotion() changes only ages and the set of particles; drawList() works out place, size and
 * colour from the age. Showing the object again empties the set and counts towards total anew.
 */
#include "engine/effect/particles.h"

#include <algorithm>
#include <numbers>

#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/toolkit/slices.h"
#include "engine/toolkit/ui_sprite.h"

DEFINE_COMPONENT(Particles)

std::string Particles::mistake() const { return UISprite::mistakeIn(atlas, sprite); }

void Particles::onEnabled() {
    Drawable::onEnabled();
    flying_.clear();
    due_ = 0, begun_ = 0;
    isPainted_ = false;
}

void Particles::emit() {
    const float angle = Random::range(direction.x, direction.y) * std::numbers::pi_v<float> / 180;
    const Vec2 way{std::cos(angle), std::sin(angle)};
    const Color color =
        startColor2 == kTransparent ? startColor : Color::between(startColor, startColor2, Random::value());
    flying_.push_back({0, way * Random::range(speed.x, speed.y), color});
}

void Particles::onMotion() {
    const float passed = ignoreTimeScale ? GameClock::realFrameTime() : GameClock::frameTime();
    // While time stands still the list stays as painted.
    if (passed <= 0) return;
    for (Particle& p : flying_) p.age += passed;
    std::erase_if(flying_, [this](const Particle& p) { return p.age >= life; });
    // What found no room is not made up for later.
    due_ = std::min(due_ + rate * passed, float(std::max(0, maxCount)));
    // Fractions carry over: rate 40 at 1/60 second adds 0.67 a frame, so the first frame begins
    // none, the second one, and 0.33 stays. due_ also falls when there is no room.
    for (; due_ >= 1; due_--)
        if (int(flying_.size()) < maxCount && (total == 0 || begun_ < total)) begun_++, emit();
    isPainted_ = false;
}

const DrawList& Particles::drawList() {
    if (std::exchange(isPainted_, true)) return list_;
    list_.clear();
    const Sprite* const picture = atlas ? atlas->find(sprite) : nullptr;
    // A missing sprite draws nothing, but without an atlas there are plain coloured squares.
    if (flying_.empty() || (atlas && !picture)) return list_;
    const Rect part = picture ? partOf(picture->rect, atlas->texture()->size()) : Rect{0, 0, 1, 1};
    Quads quads;
    quads.corners.reserve(flying_.size() * 4);
    for (const Particle& p : flying_) {
        const float t = p.age / life, side = size.x + (size.y - size.x) * t;
        // Worked out from the start rather than step by step, so the path doesn't depend on the
        // frame rate: upwards at 200 with gravity 200, it is 100 high after a second.
        const Vec2 at = p.speed * p.age - Vec2{0, gravity * p.age * p.age / 2};
        quads.add(Rect::around(at, {side, side}), part, Color::between(p.color, endColor, t));
    }
    list_.add(atlas ? atlas->texture() : nullptr, material, quads);
    return list_;
}
