/*
 * Turns touches into effects and into zooming. ScreenTapFX keeps one instance across scenes and
 * places a copy of its effect at each tap. TouchZoom reads the fingers in each frame, changes
 * scale or place, and lets Place hold the picture within its bounds.
 */
#include "ui/effects/touch_effects.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(ScreenTapFX)
DEFINE_COMPONENT(TouchZoom)

Ref<ScreenTapFX> ScreenTapFX::ins;

void ScreenTapFX::onFirstFrame() {
    // The first instance wins; one that comes with a later scene removes itself.
    if (ins && ins != this) return object().destroy();
    ins = this;
    // Detached from its parent first, as it would otherwise be destroyed together with it.
    object().parent(nullptr);
    object().surviveScenes();
}

void ScreenTapFX::onFrame() {
    if (ins != this || !Input::pointerWentDown()) return;
    constexpr double kEffectSeconds = 1.5;
    const std::vector<Camera*> cameras = Camera::onScreen();
    const Camera* const shows = camera ? camera.get() : cameras.empty() ? nullptr : cameras.front();
    if (!shows) return;
    Object& effect = effectGo->copy(object());
    effect.worldPosition(shows->toWorld(Input::touches().back().position));
    effect.active(true);
    effect.destroyAfter(kEffectSeconds);
}

void TouchZoom::onEnabled() {
    // The picture begins unmoved and at its plain size each time it is enabled.
    object().position({});
    object().scale(1);
}

void TouchZoom::onFrame() {
    const std::list<Touch>& touches = Input::touches();
    const Ref<UIRoot> root = UIRoot::first();
    const float scale = object().scale().x;
    if (!root || touches.empty() || touches.size() > 2) return;
    const Touch &one = touches.front(), &two = touches.back();
    if (touches.size() == 1) {
        if (scale > 1) Place(object().position().xy() + one.movement / root->pixelsPerUnit());
        return;
    }
    constexpr float kUnitsForTwice = 500;
    const float now = (one.position - two.position).length();
    // Taking each finger's movement from its position gives the distance of the frame before.
    const float before = (one.position - one.movement - two.position + two.movement).length();
    // Spreading the fingers by 250 units adds 0.5, so a scale of 1 becomes 1.5.
    const float wanted = scale + (now - before) / root->pixelsPerUnit() / kUnitsForTwice;
    const float zoomed = std::clamp(wanted, 1.f, maxScale);
    object().scale({zoomed, zoomed, 1});
    // A smaller scale leaves less room, so the old place has to be limited again.
    Place(object().position().xy());
}

// The picture must not be lost from sight.
void TouchZoom::Place(Vec2 place) {
    const UIWidget* const picture = object().get<UIWidget>();
    if (!picture) return;
    // A picture 400 wide at scale 1.5 may move 200 to either side. At scale 1 there is no room,
    // and it returns to the centre.
    const float more = object().scale().x - 1;
    const Vec2 room = Vec2(float(picture->width()), float(picture->height())) * more;
    object().position({std::clamp(place.x, -room.x, room.x), std::clamp(place.y, -room.y, room.y), 0});
}
