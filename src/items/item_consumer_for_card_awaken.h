#pragma once
#include "items/item_consumer.h"

class MyUnitSprite;
class UISkillInfo;

// Asks for the price of a card's awakening, and shows who awakes.
class ItemConsumerForCardAwaken : public ItemConsumer {
    COMPONENT(ItemConsumerForCardAwaken, ItemConsumer)
public:
    SLOT(Object, CGRoot);      // for the picture that the card has once it is awake;
    SLOT(MyUnitSprite, face);  // without one its black shape stands there
    SLOT(UILabel, lookName);
    SLOT(UILabel, lookHint);
    SLOT(Object, levelRoot);
    SLOT(UILabel, levelCondition);
    SLOT(Object, levelReached);
    SLOT(Object, skillRoot);
    SLOT(UISkillInfo, extraSkill);  // that it brings
    Text cardQualify = "";          // Card::QualifyKey; set before Setup

    void Setup(ConsumeRequest request) override;
    void Ok() override { askAndSpend(); }

protected:
    bool isReady() const override { return isEnough(); }
    bool isAllowed() const override { return isOfLevel; }

private:
    void showPicture(const Shared<Card>& card);
    void showCondition(const Card& card, int level);

    bool isOfLevel = false;
};
