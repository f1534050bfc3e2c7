#pragma once
#include <span>

// What the loudspeaker does to samples on their way out; 1 is as loud as it gets.

// Volumes glide, for a jump would be heard as a click. `now` belongs to the sound and is brought towards `wanted`.
void applyVolume(std::span<float> leftAndRight, float& now, float wanted);

// Bends what many sounds at once drive too high, where it would else be cut off.
void bendPeaks(std::span<float> samples);
