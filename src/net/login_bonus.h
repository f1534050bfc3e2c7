#pragma once
#include "engine/records/record.h"

class TimePeriod;

// The reward of one day.
struct LoginBonusObject {
    RECORD(LoginBonusObject)
    FIELD(int, day) = 0;
    FIELD(int, id) = 0;
    FIELD(int, rare) = 0;
    FIELD(int, limit) = 0;
    FIELD(int, buildID) = 0;
    FIELD(int, buildID_suffix) = 0;
    FIELD(int, amount) = 0;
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
