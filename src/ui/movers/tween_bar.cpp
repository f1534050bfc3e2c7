/*
 * Moves progress bars and sliders from the value they show to a new one. Both Begin functions fill
 * in the widget and the ends before finishIfInstant, so that the tweener is complete by then.
 */
#include "ui/movers/tween_bar.h"

#include <algorithm>

DEFINE_COMPONENT(TweenProgress)
DEFINE_COMPONENT(TweenUISlider)

static float between(float from, float to, float factor) { return from + std::clamp(factor, 0.f, 1.f) * (to - from); }

TweenProgress& TweenProgress::Begin(UIProgressBar& progressBar, float duration, float to) {
    TweenProgress& t = start<TweenProgress>(progressBar.object(), duration);
    t.progressBar = progressBar;
    t.from = progressBar.value();
    t.to = to;
    t.finishIfInstant();
    return t;
}

// The clamp holds it at the ends: from 0.2 to 0.8, a factor of 1.2 gives 0.8.
void TweenProgress::OnUpdate(float factor, bool) { progressBar->value(between(from, to, factor)); }

TweenUISlider& TweenUISlider::Begin(Object& go, float duration, float newNumber) {
    TweenUISlider& t = start<TweenUISlider>(go, duration);
    t.CurrentUISlider = go.get<UISlider>();
    // Reads through CurrentUISlider, so that has to be set first.
    t.from = t.number();
    t.to = newNumber;
    t.finishIfInstant();
    return t;
}

void TweenUISlider::OnUpdate(float factor, bool) { CurrentUISlider->value(between(from, to, factor)); }
