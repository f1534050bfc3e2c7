/*
 * Moves a panel towards a target by a share of the remaining way each frame. A scroll view does
 * the moving where there is one; otherwise position and clip offset change by opposite amounts.
 */
#include "engine/toolkit/ui_spring.h"

#include <cmath>

#include "engine/frame/game_clock.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"

DEFINE_COMPONENT(UISpring)

static void scrollPanel(Object& panel, Vec3 to) {
    const Vec3 way = to - panel.position();
    if (UIScrollView* const view = panel.get<UIScrollView>()) return view->moveRelative(way.xy());
    panel.position(to);
    if (UIPanel* const p = panel.get<UIPanel>()) p->clipOffset(p->clipOffset() - way.xy());
}

UISpring& UISpring::begin(Object& panel, Vec3 to, float strength) {
    UISpring& s = panel.getOrAdd<UISpring>();
    s.to_ = to;
    s.strength = strength;
    s.onFinished = nullptr;
    s.enabled(true);
    return s;
}

void UISpring::onMotion() {
    constexpr float kThere = 0.5f;
    // With strength 10, a frame of 0.1 s leaves e^-1, about 37%, of the way.
    const Vec3 left = (to_ - object().position()) * std::exp(-strength * GameClock::smoothFrameTime());
    if (left.length() > kThere) return scrollPanel(object(), to_ - left);
    // Stopping and taking out the callback come first, so that a spring begun by the callback
    // keeps running.
    stop();
    scrollPanel(object(), to_);
    const auto finished = std::exchange(onFinished, nullptr);
    finished();
}
