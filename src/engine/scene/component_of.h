#pragma once
#include "engine/scene/object.h"

[[noreturn]] inline void raiseLack(const Object& object, const ComponentType& type) {
    throw GameError("\"" + object.name() + "\" lacks its " + type.name);
}

// A component that the template has to give an object, such as a row of a list: an error names what was left out.
template <class T>
T& componentOf(const Object& object) {
    if (T* const found = object.get<T>()) return *found;
    raiseLack(object, T::componentType);
}
// The same on the object or on anything inside of it.
template <class T>
T& componentInside(const Object& object) {
    if (T* const found = object.getInChildren<T>()) return *found;
    raiseLack(object, T::componentType);
}
