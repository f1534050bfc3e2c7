#pragma once
#include "social/guild/guild_skill_object.h"
#include "social/guild/skill_lessons.h"

class MyUnitSprite;
class TutorialPageTrigger;

// The player's own guild skills, which the guild master casts in battle.
class GuildSkillPanel : public SkillLessons {
    COMPONENT(GuildSkillPanel, SkillLessons)
public:
    SLOT(GuildSkillObject, selectSkill_subUI);
    SLOT(UIButton, forgetBtn);
    SLOT(MyUnitSprite, hero);  // the player, who learns
    SLOT(TutorialPageTrigger, helper);
    OPERATION(LearnSkill)
    OPERATION(ForgetSkill)
    OPERATION(ForgetAllSkill)

    void LearnSkill();
    void ForgetSkill();
    void ForgetAllSkill();  // that can be forgotten

protected:
    void onCreated() override;
    void onEnabled() override;
    void InitializeUI() override;

private:
    static List<Shared<Stuff>> priceToLearn(const SkillData::Information& skill);
    void forget(const List<int>& skills, const Text& title, const Text& question);
};
