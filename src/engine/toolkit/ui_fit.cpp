#include "engine/toolkit/ui_fit.h"

#include "engine/toolkit/bounds.h"

DEFINE_COMPONENT(UIFit)

Vec2 UIFit::contentSize() const {
    const std::optional<Rect> all = boundsInside(object());
    return all ? all->size() : Vec2();
}
