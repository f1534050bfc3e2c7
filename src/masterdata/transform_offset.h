#pragma once
#include "engine/records/record.h"
#include "engine/records/value_types.h"

// Moves, scales and turns a picture from where its template put it; all 0 changes nothing.
struct TransformOffset {
    RECORD(TransformOffset)
    FIELD(Vec3, localPosition);
    FIELD(Vec3, localScale);
    FIELD(Vec3, localRotate);  // in degrees
};
