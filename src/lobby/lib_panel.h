#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/tip_data.h"
#include "ui/lists/base_scroll_view.h"

// A tip's row in the library of tips.
class LibObject : public BaseScrollViewObject {
    COMPONENT(LibObject, BaseScrollViewObject)
public:
    using Tip = Shared<TipData::Information>;
    SLOT(UILabel, label);
    SLOT(UISprite, face);
    OPERATION(ClickObject)

    void Setup(Tip info, Callback<Tip> clkCB);
    void ClickObject() { clickCB(info); }

private:
    Tip info;
    Callback<Tip> clickCB;
};

// All tips, the newest first, to be read again.
class LibPanel : public Component {
    COMPONENT(LibPanel, Component)
public:
    SLOT(UILabel, Caption);
    SLOT(UILabel, Info);
    SLOT(UISprite, teller);
    SLOT(BaseScrollView, scrollView);
    OPERATION(Close)

    void OnTipClick(const LibObject::Tip& tip);
    void Close() { object().active(false); }

protected:
    void onEnabled() override;
};
