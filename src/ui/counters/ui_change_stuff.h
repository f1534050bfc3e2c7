#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"

class UIStuff;
struct Stuff;

// What something costs, and what is left of it afterwards.
class UIChangeStuff : public BaseScrollViewObject {
    COMPONENT(UIChangeStuff, BaseScrollViewObject)
public:
    SLOT(UIStuff, target);
    SLOT(UILabel, require);
    SLOT(UILabel, predice);
    SLOT(Object, afterwards);  // predice with an arrow, unless it costs nothing
    OPERATION(Seek)

    // The price of one, and how many.
    void Setup(const Shared<Stuff>& unitCost, int changeAmount);
    void UpdatePredice(int amount);
    void Seek();                                            // tells where one gets more of it
    int GetPrediceResult() const { return prediceResult; }  // negative: too little

protected:
    void onDisabled() override { targetStuff = nullptr; }

private:
    Shared<Stuff> targetStuff;
    int prediceResult = 0;
};
