#pragma once
#include "engine/base/list.h"

struct CampaignInfo;

// The companions that a campaign favours, the most favoured first.
struct BonusCard {
    int id = 0;
    double rate = 1;
    int itemID = 0;  // that they find more of; 0: none
};
List<BonusCard> bonusCardsOf(const CampaignInfo& campaign);
