#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/controls/ui_button.h"

// Shows on a button what it costs, and disables it when the player cannot pay or has no tries left today.
class ConsumeButtonInfo : public Component {
    COMPONENT(ConsumeButtonInfo, Component)
public:
    SLOT(UIButton, btn);  // left out, the one beside it
    SLOT(UILabel, buttonHintLabel);
    SLOT(UISprite, consumeIcon);
    SLOT(UILabel, consumeAmount);
    SLOT(Object, hintIsPaid);
    SLOT(Object, hintIsFree_daily);
    SLOT(Object, hintIsFree);

    // amount 0: free; daily_count -1: no limit.
    void Setup(int consume_id, int consume_amount, int daily_count, Text buttonHint);

protected:
    void onEnabled() override;
    virtual void RefreshContent();
    virtual Text GetButtonHint() const { return buttonHint; }
    bool GetButtonState() const;

    int consume_id = 0, consume_amount = 0, daily_count = -1;
    Text buttonHint = "";
};
