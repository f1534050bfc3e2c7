#pragma once
#include "engine/toolkit/ui_progress_bar.h"
#include "social/guild/skill_lessons.h"
#include "social/guild/ui_knight_card.h"
#include "ui/marks/battle_buff.h"

// A skill that helps all members of a guild: a lasting effect with levels.
class KnightSkillObject : public BaseScrollViewObject {
    COMPONENT(KnightSkillObject, BaseScrollViewObject)
public:
    SLOT(BattleBuff, info);
    SLOT(UILabel, learnPoint);
    SLOT(Object, learnNotYetHint);
    SLOT(Object, learnedHint);
    SLOT(UILabel, level);
    SLOT(UIProgressBar, level_stars);
    OPERATION(ClickThis)

    void Setup(const Shared<BuffData::Information>& skillInfo, int index, Callback<Ref<KnightSkillObject>> onClick);
    void ClickThis() { clickCB(this); }

private:
    Callback<Ref<KnightSkillObject>> clickCB;
};

// The skills of the player's guild. Only its president teaches them.
class KnightSkillPanel : public SkillLessons {
    COMPONENT(KnightSkillPanel, SkillLessons)
public:
    SLOT(KnightSkillObject, selectSkill_subUI);
    SLOT(UILabel, learnLabel);
    SLOT(UIKnightCard, knight);
    OPERATION(LearnSkill)
    OPERATION(ForgetAllSkill)

    void LearnSkill();
    void ForgetAllSkill();

protected:
    void InitializeUI() override;
};
