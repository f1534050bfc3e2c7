#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "ui/controls/held_steps.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

class UIStuff;
struct Stuff;

// Chooses how many: a press is a step, holding runs on. With the piece <stepper style="count"/>:
//
//   stepper->Setup(price, most, [](int id, int quality) { ... });
class UIChangeQuality : public BaseScrollViewObject {
    COMPONENT(UIChangeQuality, BaseScrollViewObject)
public:
    using ChangeCallback = Callback<int, int>;  // the item's id and how many
    static constexpr float PRESS_TIME = 0.8f;   // until it runs on

    SLOT(UIStuff, target);
    SLOT(UIButton, minusBtn);
    SLOT(UIButton, toMinBtn);
    SLOT(UIButton, plusBtn);
    SLOT(UIButton, toMaxBtn);
    SLOT(Object, minusDisableObj);
    SLOT(Object, plusDisableObj);
    SLOT(UILabel, countLabel);
    SLOT(UISprite, back);  // tells what is chosen, and what cannot be
    FIELD(int, qualityMin) = 0;
    FIELD(int, qualityChangeSFXSpeed) = 10;  // it is heard at every so many
    OPERATION(MaxMinus)
    OPERATION(MaxPlus)

    int quality = 0;
    int qualityMax = -1;

    // Begins at the minimum; the callback hears of changes only.
    void Setup(const Shared<Stuff>& target, int max, ChangeCallback cb);
    void UpdateQualityMax(int max);
    void ForceUpdateQuality(int q);
    void MaxMinus() { ForceUpdateQuality(qualityMin); }
    void MaxPlus() { ForceUpdateQuality(qualityMax); }
    // Unforced, a direction that was closed stays closed.
    void SetMinusState(bool canMinus, bool force);
    void SetPlusState(bool canPlus, bool force);

protected:
    void onCreated() override;
    void onFrame() override;
    void onDisabled() override { hold = 0; }

private:
    void Press(int direction, bool isDown);
    void Step();
    void AfterChange(bool notify);

    Shared<Stuff> targetStuff;
    ChangeCallback clkCB;
    int hold = 0;    // -1 and 1 while minus or plus is held down
    int finger = 0;  // that holds it
    HeldSteps running;
};
