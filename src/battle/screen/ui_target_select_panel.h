#pragma once
#include "battle/battle_unit_data.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// Asks the player to tap the target of a skill.
class UITargetSelectPanel : public Component {
    COMPONENT(UITargetSelectPanel, Component)

public:
    SLOT(Object, ToEnemy);  // what it says for either side
    SLOT(Object, ToAlly);
    SLOT(UISprite, skillIcon);
    SLOT(UILabel, skillName);
    OPERATION(OnBack)

    Ref<BattleUnitData> current;
    int Team = 0;  // whose units may be tapped
    bool isGuildSkill = false;
    bool isBack = false;  // the player wants to choose another skill for this unit

    void Show(bool isToEnemy, Ref<BattleUnitData> u, int skillID, bool _isGuildSkill);
    bool IsShow() const { return object().active(); }
    void Close() { object().active(false); }
    void OnBack();

protected:
    void onFrame() override { markTargets(true); }  // the command panel takes its ring along when it closes
    void onDisabled() override { markTargets(false); }

private:
    void markTargets(bool on) const;
};
