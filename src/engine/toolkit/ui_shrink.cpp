/*
 * Scales the object down until its tallest direct child widget fits the screen height with the
 * margin above and below; it never enlarges.
 */
#include "engine/toolkit/ui_shrink.h"

#include <algorithm>

#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(UIShrink)

void UIShrink::arrange() {
    const Ref<UIRoot> root = UIRoot::first();
    if (!root) return;
    int height = 1;
    for (const Object* const child : object().children())
        if (const UIWidget* const w = child->get<UIWidget>()) height = std::max(height, w->height());
    object().scale(std::min(1.f, (root->screenSize().y - 2 * margin) / float(height)));
}
