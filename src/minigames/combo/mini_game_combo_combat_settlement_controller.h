#pragma once
#include "engine/toolkit/ui_label.h"

class BaseUITable;
class MyUnitSprite;
class NumAnimation;
class UITexture;
struct CampaignInfo;
struct ComboCombatScore;
struct Stuff;

// What a combo game has brought.
class MiniGameComboCombatSettlementController : public Component {
    COMPONENT(MiniGameComboCombatSettlementController, Component)
public:
    SLOT(UITexture, bgTexture);
    SLOT(MyUnitSprite, card);
    SLOTS(Object, whenHeld);  // what celebrates; else only the calm title is there
    SLOT(Object, lost);
    SLOT(NumAnimation, point);
    SLOT(UILabel, highestCombo);
    SLOT(UILabel, kill);
    SLOT(Object, newScoreCombo);
    SLOT(Object, newScoreKill);
    SLOTS(UILabel, killed);         // in the order of EnemyLevel
    SLOTS(MyUnitSprite, skeleton);  // the same
    SLOT(BaseUITable, itemGrid);

    // highest: before this game. holds: the player still had a heart.
    void Setup(const ComboCombatScore& score, const ComboCombatScore& highest, const CampaignInfo& campaignInfo,
               const Text& difficulty, bool holds, List<Shared<Stuff>> rewards);
};
