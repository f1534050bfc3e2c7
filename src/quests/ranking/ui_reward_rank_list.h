/*
 * Declares the list of rewards by place and its row. Initialize hands each row a reward together
 * with the gifts already looked up for it, so the row only displays them and keeps neither.
 */
#pragma once
#include "masterdata/reward_data.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseScrollView;
class BaseUITable;
class RankPlace;
class UILabel;
class UISprite;

// What the places of a ranking bring at its end.
class UIRewardRankList : public Component {
    COMPONENT(UIRewardRankList, Component)
public:
    SLOT(BaseScrollView, scrollView);

    void Initialize(const List<Shared<RewardRankData::Information>>& rewards);
};

class UIRewardRankObject : public BaseScrollViewObject {
    COMPONENT(UIRewardRankObject, BaseScrollViewObject)
public:
    SLOT(UILabel, ranking);
    SLOT(UISprite, medal);
    SLOT(BaseUITable, uiTable);

    void Setup(const RewardRankData::Information& reward, const List<Shared<Stuff>>& gifts);
};
