#pragma once
#include "masterdata/gift_contents.h"

class TimePeriod;

// The reward of one day.
struct LoginBonusObject : GiftSlot {
    RECORD(LoginBonusObject)
    FIELD(int, day) = 0;
    COLUMNS(GiftSlot)
    FIELD(Text, giftMsg);
    FIELD(Text, overwriteContent);  // shown instead of the reward's name
};

struct LoginBonus {
    RECORD(LoginBonus)
    FIELD(Text, campaignID);
    FIELD(Shared<TimePeriod>, time);
    FIELD(Text, bannerBundle);
    FIELD(Text, bannerAsset);
    FIELD(List<Shared<LoginBonusObject>>, content);
    FIELD(int, today) = 0;
    FIELD(bool, isGot) = false;  // today's reward was received
};
