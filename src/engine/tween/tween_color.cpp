#include "engine/tween/tween_color.h"

#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_stack.h"
#include "engine/toolkit/ui_widget.h"

static bool showsSomething(const UIWidget& widget) {
    return &widget.type() != &UIWidget::componentType && !dynamic_cast<const UIStack*>(&widget);
}

DEFINE_COMPONENT(TweenColor)
DEFINE_COMPONENT(TweenAlpha)

Color TweenColor::value() const {
    const UIWidget* widget = object().get<UIWidget>();
    return widget ? widget->color() : from;
}

void TweenColor::value(Color color) {
    if (UIWidget* widget = object().get<UIWidget>()) widget->color(color);
}

void TweenColor::OnUpdate(float factor, bool isFinished) { value(Color::between(from, to, factor)); }

float TweenAlpha::value() const {
    if (const UIPanel* panel = object().get<UIPanel>()) return panel->alpha();
    if (const UIWidget* widget = object().get<UIWidget>()) return widget->alpha();
    return shared_;
}

void TweenAlpha::value(float alpha) {
    if (UIPanel* panel = object().get<UIPanel>()) return panel->alpha(alpha);
    if (UIWidget* widget = object().get<UIWidget>()) {
        widget->alpha(alpha);
        if (showsSomething(*widget)) return;
    }
    if (shared_ == 1) {
        faded_.clear();
        takeInside(object());
    }
    shared_ = alpha;
    for (const Faded& f : faded_)
        if (f.widget) f.widget->alpha(f.alpha * alpha);
}

// Not what is hidden: lists would copy faded rows.
void TweenAlpha::takeInside(const Object& o) {
    for (const Object* child : o.children()) {
        if (!child->active()) continue;
        if (UIWidget* const w = child->get<UIWidget>()) faded_.push_back({w, w->alpha()});
        takeInside(*child);
    }
}
