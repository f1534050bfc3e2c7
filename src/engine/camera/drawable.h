#pragma once
#include <optional>
#include <vector>

#include "engine/draw/draw_list.h"
#include "engine/scene/object.h"

// Something that cameras show: panels of widgets, figures, particles, lines.
class Drawable : public Component {
    COMPONENT(Drawable, Component)
public:
    // What is drawn, in the object's own space.
    virtual const DrawList& drawList() = 0;
    virtual float shownAlpha() const { return 1; }
    virtual std::optional<Rect> shownClip() const { return std::nullopt; }

    // Within one sorting order panels come first, by depth; then everything else, by how near it is. What is equal
    // stands in the order of the tree.
    int sortingOrder() const { return sortingOrder_; }
    void sortingOrder(int order) { sortingOrder_ = order; }
    virtual bool isPanel() const { return false; }
    // As it stands: the layout itself goes through this order.
    virtual float nearness() const { return -object().localMatrix().origin.z; }

    static bool isBehind(const Drawable& a, const Drawable& b);

    // Those that are on, the hindmost first.
    static std::vector<Drawable*> all();

    ACCESSORS(int, sortingOrder)

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    int sortingOrder_ = 0;
};
