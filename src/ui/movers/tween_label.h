#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/tween/tweener.h"

// Counts the number on a label up or down.
class TweenNumberLabel : public Tweener {
    COMPONENT(TweenNumberLabel, Tweener)
public:
    SLOT(UILabel, CurrentLable);
    FIELD(double, from) = 0;
    FIELD(double, to) = 1;
    FIELD(Text, parseText);  // how it is shown, with {0} for the number

    // From the number that the label on the object shows.
    static TweenNumberLabel& Begin(Object& go, float duration, int newNumber);
    void AddToNumberAndReset(int addNumber);
    void SetTextColor(Color color) { CurrentLable->color(color); }
    int number() const { return mNumber; }
    void number(int n);

protected:
    void OnUpdate(float factor, bool isFinished) override;

private:
    int mNumber = 0;
};

// Writes a text on a label, one character after the other.
class TweenShowLabel : public Tweener {
    COMPONENT(TweenShowLabel, Tweener)
public:
    SLOT(UILabel, CurrentLable);
    FIELD(Text, CurrentText);
    FIELD(int, from) = 0;
    FIELD(int, to) = 0;

    static TweenShowLabel& Begin(Object& go, float duration, Text targetText);
    int CurrentIndex() const { return mCurrentIndex; }

protected:
    void OnUpdate(float factor, bool isFinished) override;

private:
    int mCurrentIndex = 0;
};
