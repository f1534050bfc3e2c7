#include "engine/toolkit/ui_group.h"

#include "engine/draw/material.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(UIGroup)

static int activeLooks = 0;  // mostly none, and then nobody looks for a group

UIGroup::~UIGroup() { activeLooks -= int(isGrey_) + int(isPale_); }

void UIGroup::change(bool& look, bool on) {
    if (on == look) return;
    look = on;
    activeLooks += on ? 1 : -1;
    object().eachInChildren<UIWidget>([](UIWidget& w) { w.markChanged(); });
}

static void halveAlpha(Quads& quads) {
    for (Vertex& corner : quads.corners) corner.color = (corner.color & 0x00ffffff) | (corner.color >> 1 & 0x7f000000);
}

void UIGroup::repaint(const UIWidget& widget, std::vector<WidgetQuads>& parts) {
    if (activeLooks == 0) return;
    bool isGrey = false, isPale = false;
    for (const Object* o = &widget.object(); o; o = o->parent())
        if (const UIGroup* const group = o->get<UIGroup>()) isGrey |= group->isGrey_, isPale |= group->isPale_;
    for (WidgetQuads& part : parts) {
        if (isGrey) part.material = Material::byName("Grey");
        if (isPale) halveAlpha(part.quads);
    }
}
