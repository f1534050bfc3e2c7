#pragma once
#include "items/item_consumer.h"

class BaseUITable;
class StarAnimation;
class UICard;

// Asks for the price of what makes a card stronger, and shows what it then can do.
class ItemConsumerForCard : public ItemConsumer {
    COMPONENT(ItemConsumerForCard, ItemConsumer)
public:
    SLOT(UICard, cardUI);
    SLOTS(StarAnimation, limits);      // with the next one
    SLOT(BaseUITable, skill_uiTable);  // of UISkillInfo
    SLOT(Object, skillPowerGroupObj);  // memories have no skills

    void Setup(ConsumeRequest request) override;
    void Ok() override { askAndSpend(); }

protected:
    bool isReady() const override { return isEnough(); }
    virtual int limitAfterwards() const;
    static void showSteps(const List<Slot<StarAnimation>>& steps, int reached, int most);
    Shared<Card> card;

private:
    void showSkills();
};

// The same for another star.
class ItemConsumerForCardRareUp : public ItemConsumerForCard {
    COMPONENT(ItemConsumerForCardRareUp, ItemConsumerForCard)
public:
    SLOTS(StarAnimation, stars);
    SLOT(Object, levelMaxRoot);  // holds the second line of text

    void Setup(ConsumeRequest request) override;

protected:
    int limitAfterwards() const override;  // as before
};
