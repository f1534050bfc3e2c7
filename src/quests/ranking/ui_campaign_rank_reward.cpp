/*
 * Shows a campaign's ranking page, with sheets for point rewards, place rewards and players.
 * Opening stores the ranking and the campaign and then activates the object; onEnabled fills the
 * page from them, and showTab switches the sheets. The knight variant runs through the same steps
 * but supplies its own ranking, place rewards and flag.
 */
#include "quests/ranking/ui_campaign_rank_reward.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/ranking.h"
#include "net/user_info.h"
#include "quests/ranking/ui_rank_info.h"
#include "quests/ranking/ui_rank_list.h"
#include "quests/ranking/ui_reward_point_list.h"
#include "quests/ranking/ui_reward_rank_list.h"
#include "social/guild/ui_knight_flag_icon.h"
#include "ui/lists/ui_tab.h"
#include "ui/tiles/ui_item.h"

DEFINE_COMPONENT(UICampaignRankReward)
DEFINE_COMPONENT(UICampaignRankReward_knight)

void UICampaignRankReward::Open(Shared<Ranking> ranking, Shared<CampaignInfo> campaign) {
    const auto page = LobbyMode::OpenUIByConfig<UICampaignRankReward>("ui_activityRankReward", false, false);
    if (!page) return;
    // The ranking has to be stored before Initialize activates the object, because onEnabled
    // passes it on to the rank info and the point list.
    page->ranking = std::move(ranking);
    page->Initialize(std::move(campaign));
}

void UICampaignRankReward::Initialize(Shared<CampaignInfo> campaign) {
    campaignInfo = std::move(campaign);
    object().active(true);
}

void UICampaignRankReward::onEnabled() {
    if (!campaignInfo) return Close();
    // Back from a card, everything stands where it stood.
    if (std::exchange(isReOpen, false)) return;
    list_rank->onUnfetched = On(this, [this] {  // in its place the sheet would stay blank
        // An active "players" tab means the list of tabs is not empty, so index 0 exists.
        if (isOn() && tabs->activeTab == "players") tabs->SelectTabCB(tabs->tabList[0]);
    });
    title->text(campaignInfo->GetName());
    if (const auto info = UIRankInfo::choose(uiByType, *campaignInfo)) SetupRankInfo(*info);
    showWho();
    spItem->object().active(!campaignInfo->items.empty());
    if (!campaignInfo->items.empty()) spItem->PreSetup(campaignInfo->items[0], nullptr);

    const List<Text> keys = tabKeys();
    tabs->object().active(!keys.empty());
    tabs->Initialize("campaignRank", keys, true, On(this, [this] { showTab(); }));
    // The sheet is drawn here as well as on a change of tab, which also covers a campaign that has
    // no tabs.
    showTab();
}

void UICampaignRankReward::showWho() {
    const auto card = ClientData::instance->myProfile->GetRepresentCard(SupportTime::represents_profile);
    // Without a representative card the hero sprite is left as it is.
    if (card) CoRoutineHub::GetInstance()->startTask(hero->Setup_big(card->GetSkinInfo()));
}

void UICampaignRankReward::Close() {
    tabs->SetForceInitialize();  // another campaign may have others
    UIViewFlow::Close();
}

List<Text> UICampaignRankReward::tabKeys() const {
    // A campaign that cannot be ranked gets no tabs at all, and one without a point reward type
    // loses only "points".
    if (!campaignInfo->canRank) return kEmpty;
    return campaignInfo->rewardPointType.empty() ? List<Text>{"places", "players"}
                                                 : List<Text>{"points", "places", "players"};
}

const Text& UICampaignRankReward::rankRewardType() const { return campaignInfo->rewardRankType; }

void UICampaignRankReward::SetupRankInfo(UIRankInfo& info) const { info.Setup(ranking, campaignInfo->rewardPointType); }

void UICampaignRankReward::showTab() {
    // With no active tab the point rewards are shown, so a campaign without tabs still has a
    // sheet.
    const Text tab = tabs->activeTab.empty() ? Text("points") : tabs->activeTab;
    list_pointReward->object().active(tab == "points");
    list_rankReward->object().active(tab == "places");
    if (tab == "points")
        list_pointReward->Initialize(RewardPointData::GetInstance()->GetDataInfos(campaignInfo->rewardPointType),
                                     ranking);
    // rankRewardType lets the knight page reuse this method with its own table of place rewards.
    if (tab == "places") list_rankReward->Initialize(RewardRankData::GetInstance()->GetDataInfos(rankRewardType()));
    // Each list is filled only when its tab is active. The player list is closed through its own
    // Close instead of being switched off like the other two.
    tab == "players" ? list_rank->Initialize(campaignInfo) : list_rank->Close();
}

// --- Knight orders

void UICampaignRankReward_knight::OpenKnight(Shared<RankingKnight> ranking, Shared<CampaignInfo> campaign) {
    const auto page =
        LobbyMode::OpenUIByConfig<UICampaignRankReward_knight>("ui_campaignRankReward_knight", false, false);
    if (!page) return;
    // As in Open, the ranking comes first because Initialize sets off the drawing.
    page->knightRanking = std::move(ranking);
    page->Initialize(std::move(campaign));
}

const Text& UICampaignRankReward_knight::rankRewardType() const { return campaignInfo->knight_rewardRankType; }

void UICampaignRankReward_knight::SetupRankInfo(UIRankInfo& info) const {
    // The point rewards use the same type as on the players' page; only the ranking differs.
    info.Setup(knightRanking, campaignInfo->rewardPointType);
}

void UICampaignRankReward_knight::showWho() {
    const auto& order = ClientData::instance->myKnightInfo;
    // A player without an order has no flag to set up, so the slot is hidden.
    ownFlag->object().active(order != nullptr);
    if (order) ownFlag->Setup(order->flag);
}
