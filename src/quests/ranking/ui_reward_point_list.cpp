/*
 * Lists the reward tiers with the points they start at, their gifts and a mark on those already
 * received. Initialize reads points and received levels from the standing, finds the next tier
 * once for the whole list and then fills a row for each reward. Both the search and the labels
 * take their threshold from startOf.
 */
#include "quests/ranking/ui_reward_point_list.h"

#include "core/caption.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/serial_data_info.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "quests/ranking/gift_table.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIRewardPointList)
DEFINE_COMPONENT(UIRewardPointObject)

static int startOf(const RewardPointData::Information& reward) {
    // A tier begins where the level before it is complete: level 3 starts at the total for level
    // 2.
    return ExpCurveData::GetInstance()->GetTotalExpByLevel(reward.level - 1, reward.curve);
}

void UIRewardPointList::Initialize(const List<Shared<RewardPointData::Information>>& rewards,
                                   const Shared<Ranking>& standing) {
    const int slots = ConfigIntData::GetInstance()->GetConfig("stuffMax_rankRuleReward");
    // Without a standing nothing is received and the points are 0, so the first tier that starts
    // above 0 comes next.
    const List<int> received = standing && standing->levelLog != nullptr ? standing->levelLog : kEmpty;
    const int point = standing ? standing->point : 0;
    // The lowest tier that starts above the points. With 250 points and starts at 0, 200 and 500
    // it is the third, with 250 to go. It stays null once all are reached.
    Shared<RewardPointData::Information> next;
    for (const auto& reward : rewards)
        if (startOf(*reward) > point && (!next || reward->level < next->level)) next = reward;
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(scrollView->ShowList<UIRewardPointObject>(
        rewards,
        [=](int, const auto& reward, UIRewardPointObject& row, bool& isShown) {
            const auto gifts = ClientData::GetGifts(reward, slots);
            const bool isReceived = received.contains(reward->level);
            // The first digit puts received tiers behind the open ones: level 12 is "0_00012"
            // before and "1_00012" after it is received.
            row.SetupUID(format("{0:0}_{1:00000}", int(isReceived), reward->level));
            row.Setup(*reward, isReceived, reward == next ? startOf(*reward) - point : 0, gifts);
            isShown = !gifts.empty();
        },
        nullptr, 1));
}

void UIRewardPointObject::Setup(const RewardPointData::Information& reward, bool isReceived, int toGo,
                                const List<Shared<Stuff>>& gifts) {
    rank->text(reward.GetRankName());
    const std::string from = Caption::Get("20_ranking_reward_from", startOf(reward));
    point->text(toGo > 0 ? from + "  ·  " + Caption::Get("20_ranking_toNext", toGo) : from);
    next->active(toGo > 0);
    SerialDataInfo::GetSprite(rankIcon, reward.atlasName, reward.iconName);
    for (const auto& tag : isRecivedTag) tag->active(isReceived);
    showGifts(*rewardTable, gifts);
}
