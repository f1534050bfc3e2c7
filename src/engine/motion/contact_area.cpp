/*
 * Compares two areas in each late frame and runs onTouch only when they go from apart to
 * overlapping.
 */
#include "engine/motion/contact_area.h"

#include <utility>

DEFINE_COMPONENT(ContactArea)

Rect ContactArea::area() const {
    const Affine place = object().worldMatrix().flat();
    return Rect::around(place.origin, {size.x * place.right.length(), size.y * place.up.length()});
}

void ContactArea::onLateFrame() {
    // A partner that is off counts as apart, so its return can be a new meeting.
    const bool meet = other && other->isOn() && area().overlaps(other->area());
    if (!std::exchange(touches_, meet) && meet) onTouch.run();
}
