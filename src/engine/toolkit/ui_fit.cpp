#include "engine/toolkit/ui_fit.h"

#include "engine/toolkit/bounds.h"

DEFINE_COMPONENT(UIFit)

Vec2 UIFit::contentSize() const {
    std::optional<Rect> all;
    for (const Object* child : object().children()) {
        if (!child->active() || child->isLeaving()) continue;
        if (const auto area = boundsOf(*child, object())) all = all ? all->joined(*area) : *area;
    }
    return all ? all->size() : Vec2();
}
