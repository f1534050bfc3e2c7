#include "engine/toolkit/ui_cover.h"

#include <algorithm>

#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(UICover)

void UICover::arrange() {
    const Ref<UIRoot> root = UIRoot::first();
    if (!root) return;
    const Vec2 screen = root->screenSize();
    object().scale(std::max({1.f, screen.x / pictureWidth, screen.y / pictureHeight}));
}
