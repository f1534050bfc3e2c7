#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/skill_data.h"

// Shows a number for two seconds.
class RoundPanel : public Component {
    COMPONENT(RoundPanel, Component)

public:
    SLOT(UILabel, turn);
    void Setup(int t) {
        turn->text(t);
        object().destroyAfter(2);
    }
};

// A mark for the target of a skill.
class TargetToken : public Component {
    COMPONENT(TargetToken, Component)

public:
    Shared<SkillData::Information> Skill;
    SLOT(UISprite, Token);
};
