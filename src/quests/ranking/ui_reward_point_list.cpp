#include "quests/ranking/ui_reward_point_list.h"

#include <algorithm>
#include <climits>

#include "core/caption.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/serial_data_info.h"
#include "net/client_data.h"
#include "quests/ranking/gift_table.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIRewardPointList)
DEFINE_COMPONENT(UIRewardPointObject)

void UIRewardPointList::Initialize(const List<Shared<RewardPointData::Information>>& rewards,
                                   const List<int>& levelLog) {
    const int slots = ConfigIntData::GetInstance()->GetConfig("stuffMax_rankRuleReward");
    int next = INT_MAX;
    for (const auto& reward : rewards)
        if (!levelLog.contains(reward->level)) next = std::min(next, reward->level);
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(scrollView->ShowList<UIRewardPointObject>(
        rewards,
        [=](int, const auto& reward, UIRewardPointObject& row, bool& isShown) {
            const auto gifts = ClientData::GetGifts(reward, slots);
            const bool isReceived = levelLog.contains(reward->level);
            row.SetupUID(format("{0:0}_{1:00000}", int(isReceived), reward->level));
            row.Setup(*reward, isReceived, gifts);
            row.isNext->active(reward->level == next);
            isShown = !gifts.empty();
        },
        nullptr, 1));
}

void UIRewardPointObject::Setup(const RewardPointData::Information& reward, bool isReceived,
                                const List<Shared<Stuff>>& gifts) {
    rank->text(reward.GetRankName());
    point->text(Caption::Get("20_ranking_reward_from",
                             ExpCurveData::GetInstance()->GetTotalExpByLevel(reward.level - 1, reward.curve)));
    SerialDataInfo::GetSprite(rankIcon, reward.atlasName, reward.iconName);
    for (const auto& tag : isRecivedTag) tag->active(isReceived);
    showGifts(*rewardTable, gifts);
}
