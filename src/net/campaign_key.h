#pragma once
#include "engine/base/map.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

struct CampaignInfo;

// The key of the campaign whose battles are in the area; empty for none.
Text campaignKeyOf(const Map<Text, Shared<CampaignInfo>>& campaigns, int areaID);
