/*
 * Keeps a pointer on the button or toggle that the tutorial waits for. Every late frame it checks
 * the control it found last, searches the buttons and then the toggles if that one no longer fits,
 * and slides from the place shown to the new one. With no control it moves far away but stays
 * enabled, and so goes on looking.
 */
#include "ui/tutorial/tutorial_anchor.h"

#include <algorithm>

#include "engine/frame/game_clock.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/bounds.h"
#include "engine/tween/ease.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/tutorial/tutorial_step.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(TutorialAnchor)

namespace {

constexpr float kSlideSeconds = 0.25f;
constexpr float kOutOfSight = 200000;

template <class T>
Ref<Object> firstOf(const List<Ref<T>>& controls, std::string_view id) {
    for (const Ref<T>& control : controls)
        if (control && control->isOn() && TutorialSystem::IsCurrentWaittingEvent(id, control->controlId()))
            return control->object();
    return nullptr;
}

// Rows of lists get other ids while they scroll.
bool is(const Object& control, std::string_view id) {
    const UIButton* const button = control.get<UIButton>();
    const UIToggle* const toggle = control.get<UIToggle>();
    return control.isActiveInScene() && ((button && TutorialSystem::IsCurrentWaittingEvent(id, button->buttonID)) ||
                                         (toggle && TutorialSystem::IsCurrentWaittingEvent(id, toggle->toggleID)));
}

// Carries two opposite corners through the world into the coordinates of space, which fits as long
// as the control is not turned against it.
Rect seenFrom(const Object& space, const UIWidget& control) {
    const Affine way = space.worldMatrix().flat().inverse() * control.object().settled().worldMatrix().flat();
    const Rect area = control.area();
    return Rect::between(way.point(area.low()), way.point(area.high()));
}

}  // namespace

void TutorialAnchor::onEnabled() {
    // Forgets the last place, so the pointer appears right at its goal, and does so at once
    // instead of a frame later.
    go = nullptr;
    shown = {};
    onLateFrame();
}

void TutorialAnchor::onLateFrame() {
    const bool isSame = go && is(*go, FollowButtonID);
    if (!isSame) {
        go = firstOf(UIButton::eventButtons, FollowButtonID);
        if (!go) go = firstOf(UIToggle::eventToggle, FollowButtonID);
        // Starts from what is shown now, even in the middle of a slide, so nothing jumps. With
        // nothing shown, sliding begins at 1, its end.
        from = shown;
        sliding = from.empty() ? 1 : 0;
    }
    const UIWidget* const control = go ? go->get<UIWidget>() : nullptr;
    if (!control) {
        shown = {};
        return object().position({0, kOutOfSight, 0});
    }
    sliding = std::min(1.f, sliding + GameClock::frameTime() / kSlideSeconds);
    const float way = eased(Ease::OutCubic, sliding);
    // Measured anew each frame, so the pointer stays on a control that scrolls, also after the
    // slide.
    const Rect place = seenFrom(*object().parent(), *control);
    const Vec2 center = from.center() * (1 - way) + place.center() * way;
    const Vec2 size = from.size() * (1 - way) + place.size() * way;
    shown = Rect::around(center, size);
    object().position(center);
    componentOf<UIWidget>(object()).size(int(size.x), int(size.y));
    TutorialStep* const step = object().getInParents<TutorialStep>();
    // Decided by the goal and not by the place shown, so the slide itself does not flip the arrow.
    const bool isBelow = !step || step->PointsFromBelow(place);
    fromBelow->active(isBelow), fromAbove->active(!isBelow);
    if (step) step->KeepClearOf(place);
}
