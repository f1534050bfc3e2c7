#pragma once
#include <algorithm>

#include "engine/text/number.h"
#include "engine/toolkit/ui_sprite.h"

constexpr int kRareGrounds = 5;  // what is rarer stands on the last one

// What lies behind the picture of a tile, within the border of that rarity.
inline void showRareGround(const Ref<UISprite>& ground, int rarity) {
    if (ground) ground->spriteName("tile_" + toText(std::clamp(rarity, 1, kRareGrounds)));
}

// Of what has no tile, such as the plaque of a title.
inline Color rareColor(int rarity) {
    constexpr Color kColors[] = {Color::bytes(141, 134, 160), Color::bytes(67, 164, 124), Color::bytes(74, 125, 224),
                                 Color::bytes(154, 85, 221), Color::bytes(240, 138, 44)};
    return kColors[std::clamp(rarity, 1, int(std::size(kColors))) - 1];
}
