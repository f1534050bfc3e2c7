#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/base_scroll_view_object.h"

struct Benefit;

// One of the player's bonuses, as a row of a list or as a page of its own.
class UIBenefit : public BaseScrollViewObject {
    COMPONENT(UIBenefit, BaseScrollViewObject)
public:
    using ClickCB = Callback<Shared<Benefit>>;
    SLOT(UISprite, icon);
    SLOT(UILabel, infoLabel);
    SLOT(UILabel, timeLabel);
    SLOT(UILabel, sourceLabel);
    SLOT(Object, goHint);  // there is somewhere to go
    OPERATION(Clk)
    OPERATION(Close)

    void Setup(const Shared<Benefit>& benefit, ClickCB clkCB);
    void Clk() { clickCB(dataRef); }
    void Close() { object().active(false); }

protected:
    void onEnabled() override;

private:
    void RefreshUI() const;
    Shared<Benefit> dataRef;
    ClickCB clickCB;
};
