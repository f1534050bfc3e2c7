#pragma once
#include "ui/tiles/ui_template_card.h"

struct Gift;
struct GiftReceived;

// A gift that waits in the box.
class UIGift : public UITemplateCard {
    COMPONENT(UIGift, UITemplateCard)
public:
    SLOT(UILabel, fromLabel);
    SLOT(UILabel, messageLabel);
    SLOT(UILabel, endTimeLabel);
    SLOT(Object, endTimeHint);
    Text gift_uuid;

    using UITemplateCard::Setup;
    void Setup(int index, const Shared<Gift>& gift, ClickCB clickCB);
};

// One that the player has received.
class UIGiftLog : public UIGift {
    COMPONENT(UIGiftLog, UIGift)
public:
    SLOT(UILabel, timeLabel);
    using UIGift::Setup;
    void Setup(int index, const Shared<GiftReceived>& entry);
};
