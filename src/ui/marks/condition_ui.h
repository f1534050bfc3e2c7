/*
 * Three separate components for showing conditions: one with a status that can be flipped, one
 * tied to a star and one with text alone. For the latter two, Setup() needs the map's record, from
 * which the text comes.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/battle_map_data.h"
#include "ui/marks/star_animation.h"

// A condition, met or not.
class ConditionUIReach : public Component {
    COMPONENT(ConditionUIReach, Component)
public:
    SLOT(UISprite, reachSprite);
    SLOT(UISprite, notReachSprite);
    SLOT(UILabel, conditionLabel);
    // Can be preset in the template; Setup() overwrites it.
    FIELD(bool, isReach) = false;

    void Setup(bool reach, const Text& info);
    void ChangeStatus();

protected:
    // Draws the preset even if Setup() was not called.
    void onEnabled() override { showStatus(); }

private:
    void showStatus();
};

// What a star of a quest asks for.
class ConditionUIStar : public Component {
    COMPONENT(ConditionUIStar, Component)
public:
    // May be left out, while the label below is required.
    SLOT(StarAnimation, starReacher);
    SLOT(UILabel, condition);
    void Setup(int idx, const Shared<BattleMapData::Information>& mapInfo, bool isReach);
};

// How a quest is won.
class ConditionUIWin : public Component {
    COMPONENT(ConditionUIWin, Component)
public:
    SLOT(UILabel, condition);
    void Setup(int idx, const Shared<BattleMapData::Information>& mapInfo);
};
