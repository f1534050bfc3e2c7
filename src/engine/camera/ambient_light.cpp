/*
 * Holds the scene's light, which a reset turns white.
 */
#include "engine/camera/ambient_light.h"

#include "engine/base/reset.h"

Color AmbientLight::color;
static const ResetStep reset([] { AmbientLight::color = kWhite; });
