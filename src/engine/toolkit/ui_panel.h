#pragma once
#include "engine/base/callback.h"
#include "engine/camera/drawable.h"
#include "engine/draw/material.h"
#include "engine/records/value_types.h"

class UIWidget;

// Shows the widgets below it as one picture that is only put together anew when something in it changed.
// It can be cut to a rectangle; moving the panel and its clip offset by opposite amounts scrolls the content under
// a fixed window.
class UIPanel : public Drawable {
    COMPONENT(UIPanel, Drawable)
public:
    UIPanel() : Drawable(true) {}

    int depth() const { return depth_; }
    void depth(int depth) { depth_ = depth; }
    float alpha() const { return alpha_; }
    void alpha(float alpha) { alpha_ = alpha; }

    bool clips() const { return clips_; }
    void clips(bool on) { clips_ = on; }
    // Centre and size of the window, without the offset. Without a size it is as large as the widget around it.
    Vec2 clipCenter() const { return clipCenter_; }
    void clipCenter(Vec2 center);
    Vec2 clipSize() const;
    Vec2 givenClipSize() const { return clipSize_; }
    void clipSize(Vec2 size);
    Vec2 clipOffset() const { return clipOffset_; }
    void clipOffset(Vec2 offset);
    // Where the window's edges are soft.
    void clipFade(const EdgeFade& fade) { clipFade_ = fade; }
    // What is visible of the panel, in its own space.
    Rect clipArea() const { return Rect::around(clipCenter_ + clipOffset_, clipSize()); }
    // How far an object that scrolls stands from where the layout put it.
    static Vec2 scrolledWay(const Object& object) {
        const UIPanel* const panel = object.get<UIPanel>();
        return panel ? panel->clipOffset_ * -1 : Vec2();
    }
    std::array<Vec3, 4> worldCorners() const;  // from the lower left, clockwise

    // For all widgets inside, in place of their own.
    const Shared<Material>& material() const { return material_; }
    void material(Shared<Material> material);

    Callback<Ref<UIPanel>> onClipMove;
    Callback<> onGeometryUpdated;

    // Puts everything together anew with the next picture.
    void rebuildAll();
    const std::vector<UIWidget*>& widgets();  // by depth, then in the order of the tree

    const DrawList& drawList() override;
    float shownAlpha() const override;
    std::optional<Rect> shownClip() const override;
    EdgeFade shownFade() const override { return clips_ ? clipFade_ : Drawable::shownFade(); }
    bool isPanel() const override { return true; }
    float nearness() const override { return float(depth_); }

    ACCESSORS(int, depth)
    ACCESSORS(float, alpha)
    ACCESSORS(bool, clips)
    ACCESSORS(Vec2, clipCenter)
    ACCESSORS_AS(Vec2, clipSize, givenClipSize, clipSize)
    ACCESSORS(Vec2, clipOffset)
    ACCESSORS(Shared<Material>, material)

private:
    bool place(UIWidget& widget);

    int depth_ = 0;
    float alpha_ = 1;
    bool clips_ = false;
    Vec2 clipCenter_, clipSize_, clipOffset_;
    EdgeFade clipFade_;
    Shared<Material> material_;

    std::vector<UIWidget*> widgets_;
    DrawList list_;
    uint64_t collectedAt_ = 0;
    uint32_t placedAt_ = 0;
    bool rebuild_ = true;
};
