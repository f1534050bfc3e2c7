#pragma once
#include "engine/toolkit/ui_label.h"
#include "net/campaign_info.h"

class MyUnitSprite;
class UITally;

// One of the places where the combo game can be played.
class MiniGameComboCombatEnter : public Component {
    COMPONENT(MiniGameComboCombatEnter, Component)
public:
    FIELD(Text, difficulty);  // as the campaign calls it, such as "LV2"
    SLOT(UILabel, placeName);
    SLOT(UILabel, note);
    SLOT(UITally, lives);
    SLOT(UILabel, seconds);
    OPERATION(Enter)

    // Hidden when the campaign has no such difficulty.
    void Setup(const CampaignInfo::ComboCombat& game);
    void Enter();
};
