/*
 * Declares two tweeners that run the value of a bar or slider from one number to another; Begin
 * takes the start from the widget itself.
 */
#pragma once
#include "engine/toolkit/ui_slider.h"
#include "engine/tween/tweener.h"

// Fills or empties a progress bar.
class TweenProgress : public Tweener {
    COMPONENT(TweenProgress, Tweener)
public:
    FIELD(float, from) = 0;
    FIELD(float, to) = 0;
    SLOT(UIProgressBar, progressBar);

    static TweenProgress& Begin(UIProgressBar& progressBar, float duration, float to);

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

// Moves the slider on its object.
class TweenUISlider : public Tweener {
    COMPONENT(TweenUISlider, Tweener)
public:
    // Begin fills it from the object, which must have a slider.
    SLOT(UISlider, CurrentUISlider);
    FIELD(float, from) = 0;
    FIELD(float, to) = 1;

    static TweenUISlider& Begin(Object& go, float duration, float newNumber);
    // Needs CurrentUISlider to be set.
    float number() const { return CurrentUISlider->value(); }

protected:
    void OnUpdate(float factor, bool isFinished) override;
};
