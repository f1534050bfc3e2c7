#pragma once
#include "engine/draw/atlas.h"
#include "engine/draw/quads.h"

// Adds a sprite stretched over the area; its borders keep their size, unless the area is smaller than they are.
void addSliced(const Sprite& sprite, Vec2 textureSize, const Rect& area, Color color, Quads& out);
// Adds a picture that repeats: cells says which of its repetitions the area shows, each 1 wide and high, y up.
void addRepeated(const Rect& area, const Rect& cells, const Rect& part, Color color, Quads& out);
// Adds a picture with round corners. Its edges are smooth, also where it is turned.
void addRounded(const Rect& area, const Rect& part, float radius, Color color, Quads& out);
// The part of the texture that a rectangle in pixels covers, from 0 to 1.
Rect partOf(const Rect& pixels, Vec2 textureSize);
