#pragma once
#include "items/item_consumer.h"

class MyUnitSprite;
class UISkillInfo;

// Asks for the price of a card's awakening, and shows who awakes.
class ItemConsumerForCardAwaken : public ItemConsumer {
    COMPONENT(ItemConsumerForCardAwaken, ItemConsumer)
public:
    SLOT(MyUnitSprite, face);  // a black shape until then
    SLOT(Object, levelRoot);
    SLOT(UILabel, levelCondition);
    SLOT(Object, levelReached);
    SLOT(Object, skillRoot);
    SLOT(UISkillInfo, extraSkill);  // that it brings
    Text cardQualify = "";          // Card::QualifyKey; set before Setup

    void Setup(ConsumeRequest request) override;

protected:
    bool isReady() const override { return isEnough(); }

private:
    void showCondition(const Card& card, int level);
};
