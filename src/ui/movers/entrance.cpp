/*
 * Restarts the object's tweener on enabling, and skip ends it early; without one, nothing happens.
 */
#include "ui/movers/entrance.h"

#include "engine/scene/object.h"

DEFINE_COMPONENT(Entrance)

void Entrance::onEnabled() {
    if (Tweener* const motion = object().get<Tweener>()) motion->restart();
}

void Entrance::skip() const {
    if (Tweener* const motion = object().get<Tweener>()) motion->finish();
}
