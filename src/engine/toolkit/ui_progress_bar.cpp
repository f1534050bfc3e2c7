#include "engine/toolkit/ui_progress_bar.h"

#include <algorithm>
#include <cmath>

DEFINE_COMPONENT(UIProgressBar)

void UIProgressBar::value(float value) {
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

void UIProgressBar::showValue() {
    Anchor anchor = foreground->anchor();
    anchor.reach = value_;
    foreground->anchor(anchor);
}
