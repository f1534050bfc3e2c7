#pragma once
#include "engine/toolkit/ui_label.h"

// What one can bet on: a sum of the dice, a runner. Stands on the page of a CasinoTable, which knows what is allowed.
class CasinoBetArea : public Component {
    COMPONENT(CasinoBetArea, Component)
public:
    SLOTS(Object, BetsIcons);  // the chips on it; more than these are only counted
    SLOT(UILabel, Rate);
    SLOT(UILabel, amount);  // in coins
    SLOT(Object, Chosen);   // shown while there is a chip
    SLOT(Object, Empty);    // or else this
    SLOT(Object, WinObject);
    SLOT(Object, LostObject);
    FIELD(Text, ID);  // names it in the bet that is sent
    OPERATION(RaiseBet)

    void RaiseBet();
    void Clear();
    void Win() { WinObject->active(true); }
    void Lose() { LostObject->active(true); }
    int betCount() const { return betCount_; }

private:
    void Display() const;
    int betCount_ = 0;
};
