#pragma once
#include "engine/draw/atlas.h"
#include "engine/draw/quads.h"

// The side from which a partly filled sprite is seen.
enum class FillFrom { Left, Right, Bottom, Top };

// Stretches a sprite over the area; its border keeps its size, or shrinks evenly where the area is too small for it.
void addSprite(Quads& out, const Texture& texture, const Sprite& sprite, const Rect& area, Color color);
// Shows only a part of the area, 0 to 1.
void addSprite(Quads& out, const Texture& texture, const Sprite& sprite, const Rect& area, Color color, float fill,
               FillFrom from);
