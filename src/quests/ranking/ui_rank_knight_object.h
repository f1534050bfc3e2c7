/*
 * Declares the list row for a knight order. UIRankList::fill is a template over the row class, so
 * rankingOf, uidOf, ownUID and Setup must keep the same names and matching parameters as in
 * UIRankPlayerObject.
 */
#pragma once
#include "ui/lists/base_scroll_view_object.h"

class RankPlace;
class UILabel;
class UIRankList;
struct CampaignInfo;
struct KnightInfo;
struct RankingKnight;

// One knight order of a ranking.
class UIRankKnightObject : public BaseScrollViewObject {
    COMPONENT(UIRankKnightObject, BaseScrollViewObject)
public:
    SLOT(RankPlace, rankingTag);
    SLOT(UILabel, Name);
    SLOT(UILabel, Level);
    SLOTS(Object, uiByType);  // see UIRankInfo::choose

    void Setup(const UIRankList& list, const Shared<CampaignInfo>& campaign, const Shared<KnightInfo>& knight);
    static Shared<RankingKnight> rankingOf(const CampaignInfo& campaign, const KnightInfo& knight);
    static const Text& uidOf(const KnightInfo& knight);
    static const Text& ownUID();
};
