#pragma once
#include "engine/toolkit/ui_label.h"

class UIButton;
class UIChangeQuality;
class UIChangeStuff;
class UITemplateCard;
struct Stuff;

// Asks how many. What the player has of the price afterwards is shown beside it.
class UIQualitySelection : public Component {
    COMPONENT(UIQualitySelection, Component)
public:
    using OkCallback = Callback<int>;
    SLOT(UILabel, msgLabel);
    SLOT(UITemplateCard, target);
    SLOT(UIChangeQuality, stepper);
    SLOT(UIChangeStuff, consume);  // hidden where there is no price
    SLOT(UIButton, okBtn);
    OPERATION(ClickOk)
    OPERATION(ClickCancel)

    static int SYSTEM_MAX();
    // infoOverwrite: in place of the description of what is chosen; update: after every change.
    void Setup(const Shared<Stuff>& stuff, const Shared<Stuff>& price, int max, const Text& msgKey,
               const Text& infoOverwrite, OkCallback ok, Callback<> no, OkCallback update);
    void ClickOk();
    void ClickCancel() { object().active(false); }

protected:
    void onDisabled() override;  // without an answer it was a no

private:
    OkCallback okCB;
    Callback<> cancelCB;
};
