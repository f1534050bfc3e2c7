/*
 * Holds the one master volume, which a reset step sets back to 1.
 */
#include "engine/sound/master_volume.h"

#include "engine/base/reset.h"

float MasterVolume::volume = 1;
static const ResetStep reset([] { MasterVolume::set(1); });
