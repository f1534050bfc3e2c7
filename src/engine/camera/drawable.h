#pragma once
#include <optional>
#include <vector>

#include "engine/draw/clip.h"
#include "engine/draw/draw_list.h"
#include "engine/scene/object.h"

// Something that cameras show: panels of widgets, figures, particles, lines.
class Drawable : public Component {
    COMPONENT(Drawable, Component)
public:
    // What is drawn, in the object's own space.
    virtual const DrawList& drawList() = 0;
    // Those of the nearest drawable around it.
    virtual float shownAlpha() const;
    virtual std::optional<Rect> shownClip() const;
    virtual EdgeFade shownFade() const;

    // Orders inside it count only there, and nothing from outside comes between. Panels do so unless told otherwise.
    bool isolates() const { return isolates_; }
    void isolates(bool on);
    // The nearest one around the object, or on it, that does so.
    static const Drawable* pageOf(const Object& object);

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
    ACCESSORS(bool, isolates)

protected:
    explicit Drawable(bool isolates = false) : isolates_(isolates) {}
    void onEnabled() override;
    void onDisabled() override;

private:
    static void followTree();
    static int compare(const Drawable& a, const Drawable& b);

    int sortingOrder_ = 0;
    bool isolates_;
    // As of the last change of the tree:
    const Drawable* page_ = nullptr;  // the nearest around it that isolates
    int pagesAround_ = 0, placeInTree_ = 0;
};
