#pragma once
#include "engine/toolkit/ui_label.h"

struct Card;

// What owning a card gives to everyone, line by line as LibraryAbility has them.
class UICardLibraryAbilityObject : public Component {
    COMPONENT(UICardLibraryAbilityObject, Component)
public:
    SLOTS(UILabel, steps);  // how far the card is
    SLOTS(UILabel, currentValues);
    SLOTS(UILabel, nextValues);

    void ShowCurrent(const Shared<Card>& card);  // now, and with the next step
    void ShowMax(const Shared<Card>& card);      // at its best

private:
    void show(const Shared<Card>& card, bool atBest);
};
