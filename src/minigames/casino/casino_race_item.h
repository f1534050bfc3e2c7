/*
 * Declares a list row that shows a runner's picture, odds and stats beside the place where chips
 * are laid.
 */
#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "minigames/casino/casino_bet_area.h"
#include "minigames/casino_data.h"
#include "ui/lists/base_scroll_view_object.h"

// A runner that one can bet on.
class CasinoRaceItem : public BaseScrollViewObject {
    COMPONENT(CasinoRaceItem, BaseScrollViewObject)
public:
    SLOT(MyUnitSprite, Character);
    SLOT(UILabel, TitleText);
    SLOT(UILabel, NameText);
    SLOT(UILabel, payValue);
    SLOT(UILabel, staValue);
    SLOT(UILabel, wisValue);
    SLOT(UILabel, powValue);
    SLOT(UILabel, lukValue);
    SLOT(CasinoBetArea, Table);

    // A runner without a card row still gets odds, stats and a place to bet on.
    void Setup(const CasinoData::Race& runner, int index);
};
