/*
 * Counts a number or types a text on a label. Both tweeners keep their own progress and rewrite
 * the whole label on updates.
 */
#include "ui/movers/tween_label.h"

#include <algorithm>

#include "engine/text/characters.h"
#include "engine/text/format.h"

DEFINE_COMPONENT(TweenNumberLabel)
DEFINE_COMPONENT(TweenShowLabel)

TweenNumberLabel& TweenNumberLabel::Begin(Object& go, float duration, int newNumber) {
    TweenNumberLabel& t = start<TweenNumberLabel>(go, duration);
    t.CurrentLable = go.get<UILabel>();
    // A text that is no number counts as 0; the label is rewritten at once in the format of
    // parseText.
    t.number(numberOr(t.CurrentLable->text(), 0));
    t.from = t.mNumber;
    t.to = newNumber;
    t.finishIfInstant();
    return t;
}

void TweenNumberLabel::number(int n) {
    mNumber = n;
    CurrentLable->text(parseText.empty() ? toText(n) : format(parseText, n));
}

void TweenNumberLabel::AddToNumberAndReset(int addNumber) {
    // Goes on from the number shown: at 40 on the way to 100, adding 50 runs from 40 to 150.
    from = mNumber;
    to += addNumber;
    restart();
}

void TweenNumberLabel::OnUpdate(float factor, bool) {
    // The fraction is dropped: half way from 0 to 5 shows 2.
    number(int(from + double(std::clamp(factor, 0.f, 1.f)) * (to - from)));
}

TweenShowLabel& TweenShowLabel::Begin(Object& go, float duration, Text targetText) {
    TweenShowLabel& t = start<TweenShowLabel>(go, duration);
    t.CurrentLable = go.get<UILabel>();
    t.from = 0;
    // Counted before the text is moved away below.
    t.to = characterCount(targetText);
    t.CurrentText = std::move(targetText);
    t.sample(0, false);
    t.finishIfInstant();
    return t;
}

void TweenShowLabel::OnUpdate(float factor, bool) {
    mCurrentIndex = int(float(from) + std::clamp(factor, 0.f, 1.f) * float(to - from));
    CurrentLable->text(Text(firstCharacters(CurrentText, mCurrentIndex)));
}
