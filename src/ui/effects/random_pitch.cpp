/*
 * Gives the sound source a random pitch between Min and Max at each enabling.
 */
#include "ui/effects/random_pitch.h"

#include "engine/random/random.h"

DEFINE_COMPONENT(RandomPitch)

void RandomPitch::onEnabled() {
    AudioSource* const source = AS ? AS.get() : object().get<AudioSource>();
    if (source) source->pitch = Random::range(Min, Max);
}
