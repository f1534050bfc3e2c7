#pragma once
#include <optional>

#include "engine/base/vector.h"

class Object;

// The rectangle around all widgets of a tree, in the space of an object around it. Hidden ones do not count, a panel
// that clips counts as its window. None when there is nothing to see.
std::optional<Rect> boundsOf(const Object& tree, const Object& space);
// The same around everything inside of an object, in its own space.
std::optional<Rect> boundsInside(const Object& object);
