#pragma once
#include "engine/motion/animation_clip.h"

class Object;

// The values of an object that a motion can change. Alpha is that of its panel or widget.
float motionValue(const Object& object, MotionValue value);
void motionValue(Object& object, MotionValue value, float to);
