#pragma once
#include "ui/lists/base_scroll_view_object.h"

class RankPlace;
class UICard;
class UILabel;
class UIPlayerTitle;
class UIRankList;
class UITemplateCard;
struct CampaignInfo;
struct PlayerData;
struct Ranking;

// One player of a ranking, with the team that made the score.
class UIRankPlayerObject : public BaseScrollViewObject {
    COMPONENT(UIRankPlayerObject, BaseScrollViewObject)
public:
    SLOT(RankPlace, rankingTag);
    SLOT(UITemplateCard, face);
    SLOT(UIPlayerTitle, Title);
    SLOT(UILabel, Name);
    SLOT(UILabel, Level);
    SLOTS(Object, uiByType);    // see UIRankInfo::choose
    SLOTS(UICard, represents);  // the places of one wave
    SLOT(Object, emptyHint_MemoryCard);
    OPERATION(OnLongPress)

    void Setup(const UIRankList& list, const Shared<CampaignInfo>& campaign, const Shared<PlayerData>& player);
    static Shared<Ranking> rankingOf(const CampaignInfo& campaign, const PlayerData& player);
    static const Text& uidOf(const PlayerData& player);
    static const Text& ownUID();
    void OnLongPress();  // shows who it is

private:
    void showTeam(const UIRankList& list, const Shared<Ranking>& row);
    void LongPressThis_ShowRankDetail(const Text& assetID) const;

    Shared<PlayerData> playerData;
};
