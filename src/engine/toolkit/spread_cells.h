#pragma once
#include "engine/toolkit/ui_scroll_view.h"

// The size of cells when so many, or as many as fit, share the width, or height, of the view: lines begin and end at
// its edges, but a few do not drift apart.
Vec2 spreadCells(const UIScrollView& view, Vec2 cell, int perLine = 0);
