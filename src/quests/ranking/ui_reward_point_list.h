#pragma once
#include "masterdata/reward_data.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseScrollView;
class BaseUITable;
class UILabel;
class UISprite;

// What each reward tier brings, and from how many points on.
class UIRewardPointList : public Component {
    COMPONENT(UIRewardPointList, Component)
public:
    SLOT(BaseScrollView, scrollView);

    // levelLog: the levels whose gifts the player has received.
    void Initialize(const List<Shared<RewardPointData::Information>>& rewards, const List<int>& levelLog);
};

class UIRewardPointObject : public BaseScrollViewObject {
    COMPONENT(UIRewardPointObject, BaseScrollViewObject)
public:
    SLOT(UILabel, rank);
    SLOT(UILabel, point);
    SLOT(UISprite, rankIcon);
    SLOT(BaseUITable, rewardTable);
    SLOTS(Object, isRecivedTag);
    SLOT(Object, isNext);  // what the player is on the way to

    void Setup(const RewardPointData::Information& reward, bool isReceived, const List<Shared<Stuff>>& gifts);
};
