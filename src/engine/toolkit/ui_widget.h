#pragma once
#include <array>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/matrix.h"
#include "engine/draw/quads.h"
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"

class Material;
class Texture;
class UIPanel;

// Quads of a widget that share texture and material.
struct WidgetQuads {
    Shared<Texture> texture;
    Shared<Material> material;
    Quads quads;
};

// A rectangle that a panel shows. Alone it is invisible and serves as a frame for others to hold on to.
class UIWidget : public Component {
    COMPONENT(UIWidget, Component)
public:
    Color color() const { return color_; }
    void color(Color c);
    float alpha() const { return color_.a; }
    void alpha(float a) { color(color_.alpha(a)); }

    int width() const;  // of what is pending too, such as a new text
    int height() const;
    void width(int w) { size(w, height()); }
    void height(int h) { size(width(), h); }
    void size(int w, int h);

    // Higher ones lie over lower ones in the same panel; equal ones in the order of the tree.
    int depth() const { return depth_; }
    void depth(int depth);
    // Where the object's place is in the rectangle: 0, 0 is the lower left corner and 1, 1 the upper right one.
    Vec2 pivot() const { return pivot_; }
    void pivot(Vec2 pivot);

    // The rectangle in the object's own space.
    Rect area() const;
    std::array<Vec3, 4> worldCorners() const;  // from the lower left, clockwise
    Ref<UIPanel> panel() const;

    // To be called when something that is drawn has changed.
    void markChanged();
    // Counts all changes of widgets.
    static uint64_t changes();

    // Lets outside code fill the quads instead, in the widget's own space.
    std::function<void(std::vector<WidgetQuads>&)> fillInstead;
    // Runs whenever the widget is painted anew.
    Callback<> onPainted;

    ACCESSORS(Color, color)
    ACCESSORS(int, width)
    ACCESSORS(int, height)
    ACCESSORS(int, depth)
    ACCESSORS(Vec2, pivot)
    ACCESSORS(float, alpha)

protected:
    // Adds what the widget looks like, in its own space.
    virtual void paint(std::vector<WidgetQuads>& out) {}
    // Brings the size in line with what was set, before anyone reads it.
    virtual void resolve() const {}
    // The size as it was last set or resolved.
    int plainWidth() const { return width_; }
    int plainHeight() const { return height_; }
    void resolvedSize(int w, int h) const { width_ = w, height_ = h; }

private:
    friend class UIPanel;
    const std::vector<WidgetQuads>& painted();

    Color color_;
    mutable int width_ = 100, height_ = 100;
    int depth_ = 0;
    Vec2 pivot_{0.5f, 0.5f};

    std::vector<WidgetQuads> painted_;  // in the widget's space
    bool isPainted_ = false;
    std::vector<WidgetQuads> placed_;  // in the panel's
    uint32_t placeVersion_ = 0;
    Affine place_;
};
