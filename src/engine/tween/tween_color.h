#pragma once
#include <vector>

#include "engine/records/value_types.h"
#include "engine/tween/tweener.h"

class UIWidget;

// Colours the widget on its object.
class TweenColor : public Tweener {
    COMPONENT(TweenColor, Tweener)
public:
    FIELD(Color, from);
    FIELD(Color, to);

    static TweenColor& Begin(Object& go, float duration, Color to) { return run<TweenColor>(go, duration, to); }
    Color value() const;
    void value(Color color);

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

// Fades the panel or the widget on its object. An object that shows nothing itself, such as a box, row, column or
// window, fades with the widgets that are shown in it at the start. Pages with lists or figures belong on a panel.
class TweenAlpha : public Tweener {
    COMPONENT(TweenAlpha, Tweener)
public:
    FIELD(float, from) = 1;
    FIELD(float, to) = 1;

    static TweenAlpha& Begin(Object& go, float duration, float to) { return run<TweenAlpha>(go, duration, to); }
    float value() const;
    void value(float alpha);

protected:
    void OnUpdate(float factor, bool isFinished) override { value(from * (1 - factor) + to * factor); }

private:
    void takeInside(const Object& o);

    // The widgets in the object, with the alpha that they have by themselves.
    struct Faded {
        Ref<UIWidget> widget;
        float alpha;
    };
    std::vector<Faded> faded_;
    float shared_ = 1;
};
