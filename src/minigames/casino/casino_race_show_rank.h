#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// A runner's place in the race, with the chips that the player has on it.
class CasinoRaceShowRank : public Component {
    COMPONENT(CasinoRaceShowRank, Component)
public:
    SLOT(MyUnitSprite, card);
    SLOT(UISprite, medal);
    SLOT(UILabel, number);
    SLOT(Object, Bet);  // hidden without chips
    SLOT(UILabel, betCount);

    void Setup(const CardData::Row& info, int chips);
    void SetRank(int rank);
};
