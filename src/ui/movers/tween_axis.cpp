/*
 * Applies blended values to an object's position, its texture's corner or its camera. TweenAxis
 * blends and hands the number to the virtual setter, which changes one coordinate and puts the
 * others back as they are, so tweens of different axes can share an object. TweenUV and
 * TweenCameraSize write their value straight from OnUpdate.
 */
#include "ui/movers/tween_axis.h"

#include "engine/camera/camera.h"
#include "engine/random/random.h"
#include "engine/toolkit/ui_texture.h"

DEFINE_COMPONENT(TweenAxis)
DEFINE_COMPONENT(TweenX)
DEFINE_COMPONENT(TweenY)
DEFINE_COMPONENT(TweenZ)
DEFINE_COMPONENT(TweenU)
DEFINE_COMPONENT(TweenV)
DEFINE_COMPONENT(TweenUV)
DEFINE_COMPONENT(TweenCameraSize)

void TweenAxis::OnUpdate(float factor, bool isFinished) {
    // Drawn at the first update and then kept, or the end would jump about during the run; with
    // `to` at 10 it falls between -10 and 10.
    if (isRandom && !std::exchange(mHasChanged, true)) to = Random::range(-std::fabs(to), std::fabs(to));
    value(from * (1 - factor) + to * factor);
    // Lets the next run draw again.
    if (isFinished) mHasChanged = false;
}

float TweenX::value() const { return object().position().x; }
float TweenY::value() const { return object().position().y; }
float TweenZ::value() const { return object().position().z; }

void TweenX::value(float x) { object().position({x, object().position().y, object().position().z}); }
void TweenY::value(float y) { object().position({object().position().x, y, object().position().z}); }
void TweenZ::value(float z) { object().position({object().position().x, object().position().y, z}); }

static Rect uvOf(const Object& o) {
    const UITexture* const t = o.get<UITexture>();
    return t ? t->uvRect() : Rect();
}

static void showFrom(const Object& o, Vec2 corner) {
    // Width and height are kept, so the picture slides and isn't scaled.
    if (UITexture* const t = o.get<UITexture>()) t->uvRect({corner.x, corner.y, t->uvRect().width, t->uvRect().height});
}

float TweenU::value() const { return uvOf(object()).x; }
float TweenV::value() const { return uvOf(object()).y; }
Vec2 TweenUV::value() const { return uvOf(object()).low(); }

void TweenU::value(float u) { showFrom(object(), {u, uvOf(object()).y}); }
void TweenV::value(float v) { showFrom(object(), {uvOf(object()).x, v}); }
void TweenUV::OnUpdate(float factor, bool) { showFrom(object(), from * (1 - factor) + to * factor); }

float TweenCameraSize::value() const {
    const Camera* const camera = object().get<Camera>();
    // Without a camera the answer is the start value.
    return camera ? camera->orthographicSize : from;
}

void TweenCameraSize::OnUpdate(float factor, bool) {
    if (Camera* const camera = object().get<Camera>()) camera->orthographicSize = from * (1 - factor) + to * factor;
}
