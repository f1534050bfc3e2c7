/*
 * Keeps a list of the enabled roots, lets the camera of the first one show them all, and fits each
 * root to the window. From the window and the manual size comes one scale, which sets both the
 * camera's height and the size at which glyphs are made.
 */
#include "engine/toolkit/ui_root.h"

#include <algorithm>

#include "engine/camera/camera.h"
#include "engine/draw/screen.h"
#include "engine/text_print/glyphs.h"
#include "engine/toolkit/ui_label.h"

DEFINE_COMPONENT(UIRoot)

static std::vector<UIRoot*>& roots() {
    // Never deleted, so that roots which go away while the program ends still find the list.
    static auto& list = *new std::vector<UIRoot*>();
    return list;
}

Ref<UIRoot> UIRoot::first() { return roots().empty() ? nullptr : roots().front(); }

void UIRoot::onCreated() { camera_ = object().getOrAdd<Camera>(); }

void UIRoot::onEnabled() {
    roots().push_back(this);
    shareCamera();
    fit();
}

void UIRoot::onDisabled() {
    std::erase(roots(), this);
    shareCamera();
}

// Each camera shows the interfaces of all roots; a second one would paint everything again.
void UIRoot::shareCamera() {
    // When the first root is disabled, the next in the list takes over; one that is enabled again
    // goes to the end.
    for (UIRoot* r : roots()) r->camera_->enabled(r == roots().front());
}

float UIRoot::pixelsPerUnit() const {
    const float w = float(Screen::width()) / float(manualWidth), h = float(Screen::height()) / float(manualHeight);
    // The smaller scale keeps the whole layout visible: for 1920 x 1080 in a window of 2560 x 1080
    // it is min(1.33, 1) = 1, and screenSize() becomes 2560 x 1080.
    if (fitWidth && fitHeight) return std::min(w, h);
    return fitWidth ? w : h;
}

Vec2 UIRoot::screenSize() const {
    return Vec2(float(Screen::width()), float(Screen::height())) / std::max(pixelsPerUnit(), 1e-6f);
}

void UIRoot::fit() {
    camera_->orthographicSize = screenSize().y / 2;
    Glyphs::scale(pixelsPerUnit());
    // Labels are set anew only for another glyph scale or other fonts, as this runs again and
    // again.
    if (labelScale_ == Glyphs::scale() && fonts_ == Fonts::revision()) return;
    labelScale_ = Glyphs::scale();
    fonts_ = Fonts::revision();
    object().eachInChildren<UILabel>([](UILabel& label) { label.markChanged(); });
}

void UIRoot::fitAll() {
    for (UIRoot* r : roots()) r->fit();
}
