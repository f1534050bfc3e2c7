#pragma once
#include "masterdata/reward_data.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseScrollView;
class BaseUITable;
class UILabel;
class UISprite;
struct Ranking;

// What each reward tier brings, and from how many points on.
class UIRewardPointList : public Component {
    COMPONENT(UIRewardPointList, Component)
public:
    SLOT(BaseScrollView, scrollView);

    // standing: of the player; none without a place in the ranking.
    void Initialize(const List<Shared<RewardPointData::Information>>& rewards, const Shared<Ranking>& standing);
};

class UIRewardPointObject : public BaseScrollViewObject {
    COMPONENT(UIRewardPointObject, BaseScrollViewObject)
public:
    SLOT(UILabel, rank);
    SLOT(UILabel, point);
    SLOT(UISprite, rankIcon);
    SLOT(BaseUITable, rewardTable);
    SLOTS(Object, isRecivedTag);
    SLOT(Object, next);  // the step that comes next

    // toGo: the points that are missing for the next step; 0 for all others.
    void Setup(const RewardPointData::Information& reward, bool isReceived, int toGo, const List<Shared<Stuff>>& gifts);
};
