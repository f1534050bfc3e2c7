#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/controls/held_steps.h"
#include "ui/controls/ui_button.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tiles/ui_template_card.h"

// Asks how many: to buy, to merge, to use.
class UIQualitySelection : public Component {
    COMPONENT(UIQualitySelection, Component)
public:
    using OkCallback = Callback<int>;
    SLOT(UILabel, msgLabel);
    SLOT(UITemplateCard, target);
    SLOT(UILabel, qualityLabel);
    SLOT(Object, consumeRoot);
    SLOT(UIStuff, consumeStuff);
    SLOT(UILabel, consumePredic);  // what will be left
    SLOT(UIButton, minusBtn);
    SLOT(UIButton, toMinBtn);
    SLOT(UIButton, plusBtn);
    SLOT(UIButton, toMaxBtn);
    SLOT(UIButton, okBtn);
    SLOT(UILabel, okLabel);
    SLOT(UIStuff, payment);  // on the button too, where something is bought
    FIELD(int, qualityMin) = 1;
    FIELD(int, qualityChangeSFXSpeed) = 10;  // while held, every such step is heard
    OPERATION(ClickMinus)
    OPERATION(ClickPlus)
    OPERATION(MaxMinus)
    OPERATION(MaxPlus)
    OPERATION(ClickOk)
    OPERATION(ClickCancel)
    OPERATION(PressMinus)
    OPERATION(PressPlus)
    OPERATION(ReleaseMinus)
    OPERATION(ReleasePlus)

    // consume: what one costs, or none. Storage and the system's own limit lower `max` further.
    void Setup(const Stuff& stuff, const Shared<Stuff>& consume, int max, const Text& msgKey, const Text& infoOverwrite,
               OkCallback ok, Callback<> no, OkCallback update);
    int quantity() const { return selectionQuality; }
    int most() const { return qualityMax; }
    void choose(int quantity);

    void ClickMinus() { step(-1); }
    void ClickPlus() { step(1); }
    void MaxMinus() { choose(qualityMin); }
    void MaxPlus() { choose(qualityMax); }
    void PressMinus() { press(-1); }
    void PressPlus() { press(1); }
    void ReleaseMinus() { held_ = 0; }
    void ReleasePlus() { held_ = 0; }
    void ClickOk();
    void ClickCancel();

protected:
    void onCreated() override;
    void onMotion() override;
    void onDisabled() override { held_ = 0; }

private:
    static int SYSTEM_MAX();
    int roomFor(const Stuff& stuff) const;
    void step(int way);
    void press(int way);
    void runOn();
    void UpdateUI();
    void showTarget();
    void Close() { object().active(false); }

    int qualityMax = -1, selectionQuality = 1;
    int consumeGap = -1;  // what one costs
    Shared<Stuff> targetStuff;
    Text targetInfo;  // in place of its own
    int held_ = 0;    // -1 and 1 while minus and plus are held down
    HeldSteps running_;
    OkCallback okCB, clickMinusPlusCB;
    Callback<> cancelCB;
};
