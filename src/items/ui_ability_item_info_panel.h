#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/item_data.h"

// What the player's things add to everybody's stats just by being owned; the piece `boons` has one.
class UIAbilityItemInfoPanel : public Component {
    COMPONENT(UIAbilityItemInfoPanel, Component)
public:
    FIELD(int, usage) = int(ItemData::UsageType::AbilityItem);  // of which things
    SLOT(UILabel, noneLabel);
    SLOT(UILabel, hpLabel);
    SLOT(UILabel, mpLabel);
    SLOT(UILabel, atkLabel);
    SLOT(UILabel, defLabel);
    SLOT(UILabel, agiLabel);
    SLOT(UILabel, magLabel);
    SLOT(UILabel, mdefLabel);

    void Refresh();

protected:
    void onCreated() override;
    void onEnabled() override { Refresh(); }
};
