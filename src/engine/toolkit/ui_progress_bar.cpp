/*
 * Keeps a value and a gain between 0 and 1 and turns both into the reach of anchored widgets.
 * Handlers hear of changes only from the first frame on, when they also get the start value.
 */
#include "engine/toolkit/ui_progress_bar.h"

#include <algorithm>
#include <cmath>

DEFINE_COMPONENT(UIProgressBar)

void UIProgressBar::value(float value) {
    // NaN needs its own case, as std::clamp would let it through.
    value = std::isnan(value) ? 0 : std::clamp(value, 0.f, 1.f);
    if (value == value_) return;
    value_ = value;
    showValue();
    if (hasStarted_) onChange.run();
}

void UIProgressBar::onFirstFrame() {
    hasStarted_ = true;
    onChange.run();
}

void UIProgressBar::gain(float gain) {
    gain_ = std::isnan(gain) ? 0 : std::clamp(gain, 0.f, 1.f);
    showValue();
}

static void reach(UIWidget& part, float to) {
    Anchor anchor = part.anchor();
    anchor.reach = std::min(to, 1.f);
    part.anchor(anchor);
}

void UIProgressBar::showValue() {
    reach(*foreground, value_);
    if (!coming) return;
    // The sum can pass the end: 0.8 with a gain of 0.5 makes 1.3, which reach() cuts to 1.
    reach(*coming, value_ + gain_);
    coming->object().active(gain_ > 0);
}
