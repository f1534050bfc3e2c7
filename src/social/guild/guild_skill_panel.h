#pragma once
#include "social/guild/guild_skill_object.h"
#include "social/guild/skill_lessons.h"

class TutorialPageTrigger;

// The player's own guild skills, which the guild master casts in battle.
class GuildSkillPanel : public SkillLessons {
    COMPONENT(GuildSkillPanel, SkillLessons)
public:
    SLOT(GuildSkillObject, selectSkill_subUI);
    SLOT(UIButton, forgetBtn);
    SLOT(TutorialPageTrigger, helper);
    OPERATION(LearnSkill)
    OPERATION(ForgetSkill)

    void LearnSkill();
    void ForgetSkill();

protected:
    void onCreated() override;
    void InitializeUI() override;
};
