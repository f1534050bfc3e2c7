#pragma once
#include "engine/base/vector.h"
#include "engine/records/record.h"

// Moves, scales and turns a picture from where its template put it; all 0 changes nothing.
struct TransformOffset {
    struct Vector : Vec3 {
        RECORD(Vector)
        PROPERTY(float, x, &Self::getX, &Self::setX)
        PROPERTY(float, y, &Self::getY, &Self::setY)
        PROPERTY(float, z, &Self::getZ, &Self::setZ)
    };
};
