#pragma once
#include "masterdata/card_information.h"
#include "masterdata/skill_data.h"
#include "ui/lists/base_scroll_view_object.h"

class UIButton;
class UILabel;
class UISprite;
class UITag;

// All that the card can learn, also by awakening.
List<CardData::CardSkillLimited> skillsToLearn(const CardData::Information& card, int limit);

// Explains one skill of a card, with the numbers that the card gives it: on the piece `skill`.
//
//   row.Setup(card, cardInfo, skill, index, true, On(this, [this](int skill) { Train(skill); }));
class UISkillInfo : public BaseScrollViewObject {
    COMPONENT(UISkillInfo, BaseScrollViewObject)
public:
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, hintLabel);  // its kind
    SLOT(UILabel, infoLabel);
    SLOT(UISprite, icon);
    SLOT(Object, fackIcon);  // in place of an icon that does not exist
    SLOT(UILabel, levelLabel);
    SLOT(UILabel, levelMaxLabel);
    SLOT(UILabel, mpCostLabel);
    SLOT(UILabel, spCostLabel);
    SLOT(UILabel, rangeLabel);
    SLOT(UILabel, cdLabel);
    SLOT(UILabel, targetLabel);
    SLOT(UITag, uiTag);
    SLOT(UILabel, disableReasonLabel);  // why the card does not have it yet
    SLOT(UIButton, upgradeBtn);
    SLOT(UILabel, upgradeLabel);  // on it
    SLOT(Object, hint_canEnhance);
    SLOT(UILabel, extraLabel);         // for its owner
    FIELD(int, levelDisplayType) = 1;  // 1: levels from 1 on, otherwise steps from 0 on
    FIELD(bool, showCDHint) = false;   // says that it is a cool-down
    OPERATION(ClkSkill)

    int id = 0;
    Shared<SkillData::Information> skillInfo;
    bool canEnhance = false;  // the player has what it takes

    // Without a callback there is no training. isUseMyCards: what the card has reached counts.
    void Setup(const Shared<Card>& card, const CardData::Row& cardInfo, const CardData::CardSkillLimited& skill,
               int idx, bool isUseMyCards, Callback<int> cb);
    void ClkSkill();

private:
    struct Learner;  // how far the card is
    void showTexts(const Learner& card, const CardData::Row& cardInfo);
    void showCosts(int enhancement);
    void showTraining(const Learner& card, bool isLearned);

    Callback<int> clkCB;
};
