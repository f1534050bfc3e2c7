#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/skill_data.h"
#include "ui/lists/base_scroll_view_object.h"

// The row of a guild skill: what it does when the player's guild master casts it, and what it costs. In battle it tells
// when it can be used again.
class GuildSkillObject : public BaseScrollViewObject {
    COMPONENT(GuildSkillObject, BaseScrollViewObject)
public:
    using Skill = Shared<SkillData::Information>;
    using ClickCB = Callback<Ref<GuildSkillObject>>;

    SLOT(UISprite, skillIcon);
    SLOT(UILabel, skillName);
    SLOT(UILabel, skillInfo);
    SLOT(UILabel, learnPoint);
    SLOT(Object, learnNotYetHint);
    SLOT(Object, learnedHint);
    SLOT(Object, selectingHint);
    SLOT(UILabel, CDLabel);
    SLOT(UILabel, SPLabel);
    SLOT(UILabel, battleUse);  // its cost there, and how long it rests
    SLOT(UISprite, CDSprite);  // covers the row as far as the skill has not recovered
    OPERATION(ClickThis)

    Skill skill;
    int SP = 0;  // what it costs in battle
    ClickCB clickCB;

    void Setup(Skill skillInfo, int index, ClickCB clickCB);
    void ClickThis();
    void UpdateSelectState(bool active) { selectingHint->active(active); }

protected:
    void onFrame() override { showCoolDown(); }

private:
    void showCoolDown();
};
