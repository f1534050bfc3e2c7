#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/matrix.h"
#include "engine/draw/quads.h"
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/anchor.h"

class Material;
class Texture;
class UIPanel;

// Quads of a widget that share texture and material.
struct WidgetQuads {
    Shared<Texture> texture;
    Shared<Material> material;
    Quads quads;
};

// One part of a widget's anchor as a field.
template <class T, auto Part>
struct AnchorAccess {
    using Value = std::remove_cvref_t<decltype(Anchor().*Part)>;
    static constexpr Access value{
        .set =
            [](void* widget, void* context, Fill fill) {
                Anchor a = static_cast<T*>(widget)->anchor();
                if (fill(context, *typeOf<Value>, &(a.*Part))) static_cast<T*>(widget)->anchor(a);
            },
        .get =
            [](const void* widget, void* context, Visit visit) {
                const Anchor a = static_cast<const T*>(widget)->anchor();
                visit(context, nullptr, &(a.*Part));
            },
    };
};

// A rectangle that a panel shows. Alone it is invisible and serves as a frame for others to hold on to.
class UIWidget : public Component {
    COMPONENT(UIWidget, Component)
public:
    static constexpr bool kListed = true;  // by panels

    Color color() const { return color_; }
    void color(Color c);
    float alpha() const { return color_.a; }
    void alpha(float a) { color(color_.alpha(a)); }

    // A size that is not given comes from the layout, or else from what the widget shows.
    int width() const;
    int height() const;
    void width(int w) { change(width_.given, std::max(0, w)); }
    void height(int h) { change(height_.given, std::max(0, h)); }
    void size(int w, int h) { width(w), height(h); }
    bool hasGivenSize() const { return width_.given >= 0 || height_.given >= 0; }
    // Width by height, 0: free. The height then follows the width.
    float aspect() const { return aspect_; }
    void aspect(float aspect);

    // Higher ones lie over lower ones in the same panel; equal ones in the order of the tree.
    int depth() const { return depth_; }
    void depth(int depth);
    // Where the object's place is in the rectangle: 0, 0 is the lower left corner and 1, 1 the upper right one.
    Vec2 pivot() const { return pivot_; }
    void pivot(Vec2 pivot);

    // Edges of other things that it holds on to; none while it has no edge tied.
    Anchor anchor() const { return anchor_ ? *anchor_ : Anchor(); }
    void anchor(const Anchor& anchor);
    void inset(float distance);  // of all four edges
    // In a row or column: its share of the room that the others leave, whatever size it was given.
    float stretch() const { return stretch_; }
    void stretch(float share);

    // Gives it this width, as a column does, unless it has one of its own.
    void fitWidth(int width) {
        if (width_.given < 0 && fillsColumn()) lay(width_, width);
    }

    // How far it stands beside the place that it belongs to, for motions: the layout keeps to it.
    Vec2 shift() const { return shift_; }
    void shift(Vec2 way);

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
    ACCESSORS(float, alpha)
    ACCESSORS_AS(int, width, givenWidth, givenWidth)
    ACCESSORS_AS(int, height, givenHeight, givenHeight)
    ACCESSORS(float, aspect)
    ACCESSORS(int, depth)
    ACCESSORS(Vec2, pivot)
    ACCESSORS(float, stretch)
    FIELD_ENTRY(anchor, 0, typeOf<Ref<UIWidget>>, (&AnchorAccess<Self, &Anchor::to>::value))
    FIELD_ENTRY(left, 0, typeOf<float>, (&AnchorAccess<Self, &Anchor::left>::value))
    FIELD_ENTRY(right, 0, typeOf<float>, (&AnchorAccess<Self, &Anchor::right>::value))
    FIELD_ENTRY(bottom, 0, typeOf<float>, (&AnchorAccess<Self, &Anchor::bottom>::value))
    FIELD_ENTRY(top, 0, typeOf<float>, (&AnchorAccess<Self, &Anchor::top>::value))
    ACCESSORS_AS(float, inset, noInset, inset)  // all four edges

protected:
    // Adds what the widget looks like, in its own space.
    virtual void paint(std::vector<WidgetQuads>& out) {}
    // The size that fits what it shows; the height for the width that it has.
    virtual int naturalWidth() const { return 100; }
    virtual int naturalHeight() const { return 100; }
    // Whether it becomes as wide as the column that it stands in.
    virtual bool fillsColumn() const { return true; }
    // For rows and columns: puts what is inside in its place.
    virtual bool arranges() const { return false; }
    virtual void arrange() {}

    template <class T>
    void change(T& place, T value) {
        if (place == value) return;
        place = std::move(value);
        markChanged();
    }
    bool hasSetWidth() const { return width_.given >= 0 || width_.laid >= 0; }
    bool hasSetHeight() const { return height_.given >= 0 || height_.laid >= 0 || aspect_ > 0; }

private:
    friend class UIPanel;
    friend class Layout;
    friend class UIStack;
    static constexpr int kNone = -1;
    struct Length {
        int given = kNone, laid = kNone;
        bool isShare = false;  // what the layout made of it counts more than what was given
        bool isGiven() const { return given >= 0 && !(isShare && laid >= 0); }
    };
    // Without what the layout made of it.
    int ownWidth() const { return width_.given >= 0 ? width_.given : naturalWidth(); }
    int ownHeight() const;
    void lay(Length& length, int value, bool isShare = false) {
        change(length.laid, value), change(length.isShare, isShare);
    }
    int givenWidth() const { return width_.given; }
    int givenHeight() const { return height_.given; }
    void givenWidth(int width) { change(width_.given, width); }
    void givenHeight(int height) { change(height_.given, height); }
    const std::vector<WidgetQuads>& painted();
    float noInset() const { return Anchor::kFree; }

    Color color_;
    Length width_, height_;
    float aspect_ = 0, stretch_ = 0;
    int depth_ = 0;
    Vec2 pivot_{0.5f, 0.5f}, shift_;
    std::unique_ptr<Anchor> anchor_;
    uint64_t laidOutAt_ = 0;     // number of the layout's pass
    bool followsMoves_ = false;  // holds on to something that may move away from it

    std::vector<WidgetQuads> painted_;  // in the widget's space
    bool isPainted_ = false;
    bool isBare_ = false;                // the background of a row in which nothing is shown
    std::vector<WidgetQuads> placed_;    // in the panel's
    const UIPanel* placedIn_ = nullptr;  // compared, never followed
    uint32_t placeVersion_ = 0;
    Affine place_;
};
