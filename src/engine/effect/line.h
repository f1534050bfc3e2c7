#pragma once
#include "engine/camera/drawable.h"
#include "engine/records/value_types.h"

// A line through points in the object's space, such as the way from one isle to the next.
//   <object component="Line" points="0,0, 120,40, 200,0" width="8" color="#fff1c9"/>
class Line : public Drawable {
    COMPONENT(Line, Drawable)
public:
    const List<Vec2>& points() const { return points_; }
    void points(const List<Vec2>& points);
    // Moves one of them; the line grows to have it.
    void point(size_t index, Vec2 to);
    float width() const { return width_; }
    void width(float width);
    Color color() const { return color_; }
    void color(Color color);

    ACCESSORS(List<Vec2>, points)
    ACCESSORS(float, width)
    ACCESSORS(Color, color)

    const DrawList& drawList() override;

private:
    void paint();

    List<Vec2> points_ = kEmpty;
    float width_ = 4;
    Color color_;
    DrawList list_;
    bool isPainted_ = false;
};
