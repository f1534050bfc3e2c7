/*
 * Lists what the places of a ranking bring, one row for each reward. Initialize looks up the gifts
 * and names the rows by their index, and the row turns the range of places into a caption and a
 * medal. Rewards without gifts are not shown.
 */
#include "quests/ranking/ui_reward_rank_list.h"

#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "quests/ranking/gift_table.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIRewardRankList)
DEFINE_COMPONENT(UIRewardRankObject)

void UIRewardRankList::Initialize(const List<Shared<RewardRankData::Information>>& rewards) {
    const int slots = ConfigIntData::GetInstance()->GetConfig("stuffMax_rankReward");
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(scrollView->ShowList<UIRewardRankObject>(
        rewards,
        [=](int i, const auto& reward, UIRewardRankObject& row, bool& isShown) {
            const auto gifts = ClientData::GetGifts(reward, slots);
            // Padding keeps the rewards in the order in which they were passed: index 12 becomes
            // "000012".
            row.SetupUID(format("{0:000000}", i));
            row.Setup(*reward, gifts);
            isShown = !gifts.empty();
        },
        nullptr, 1));
}

static std::string placesOf(const RewardRankData::Information& reward) {
    // A bound of 0 means that there is no range to name. Otherwise 2 to 2 uses the caption for a
    // single place and 4 to 10 the one for a range.
    if (reward.rankStart == 0 || reward.rankEnd == 0) return "-";
    if (reward.rankStart == reward.rankEnd) return Caption::Get("20_ranking_reward_ranking_S", reward.rankStart);
    return Caption::Get("20_ranking_reward_ranking", reward.rankStart, reward.rankEnd);
}

void UIRewardRankObject::Setup(const RewardRankData::Information& reward, const List<Shared<Stuff>>& gifts) {
    constexpr int kMedals = 3, kOthers = 4;
    // Only a reward for exactly one of the first three places has a medal of its own: 2 to 2 gives
    // "place_2", while 1 to 3 and 5 to 5 both give "place_4".
    const bool isOne = reward.rankStart == reward.rankEnd && reward.rankStart > 0 && reward.rankStart <= kMedals;
    medal->spriteName("place_" + toText(isOne ? reward.rankStart : kOthers));
    ranking->text(placesOf(reward));
    showGifts(*uiTable, gifts);
}
