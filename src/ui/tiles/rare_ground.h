#pragma once
#include <algorithm>

#include "engine/text/number.h"
#include "engine/toolkit/ui_sprite.h"

// What lies behind the picture of a tile, within the border of that rarity.
inline void showRareGround(const Ref<UISprite>& ground, int rarity) {
    if (ground) ground->spriteName("tile_" + toText(std::max(rarity, 1)));
}
