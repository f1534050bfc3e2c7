/*
 * Shows one campaign's page and opens the doors to its shops, gachas, tasks and rankings.
 * displayType is the key: campaign() looks it up in the player's data, show() stores the result in
 * campaignInfo, and RefreshUI() with its helpers draws from that field, which must not be null by
 * then. When enabled, the page draws what is known and then, if queryWhenEnable is set, asks the
 * server and draws again from the reply. A campaign that can't be found, or a failed query, closes
 * the page. The click handlers read the same campaignInfo, so they rely on a page that has been
 * drawn.
 */
#include "quests/campaigns/ui_campaign_info.h"

#include "battle/battle_formula.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/localizer_2d.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "core/time_period.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_texture.h"
#include "lobby/banner_picture.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/ui_recover_point_button.h"
#include "masterdata/banner_info.h"
#include "masterdata/task_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "quests/campaigns/bonus_cards.h"
#include "quests/campaigns/ui_campaign_quest.h"
#include "quests/ranking/ui_campaign_rank_reward.h"
#include "quests/ranking/ui_rank_info.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_ui_table.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/ui_item.h"
#include "ui/tutorial/help_and_info_system.h"
#include "ui/tutorial/tutorial_page.h"

DEFINE_COMPONENT(UICampaignInfo)

// --- Opening

void UICampaignInfo::query(const ServerAPI::callback_sro& reply) { ServerAPI::GetCampaignInfo(displayType, reply); }
void UICampaignInfo::Preset(const CommandData& command) {
    // An empty strParam3 leaves the key as it was, so a displayType set before stays in force.
    if (!command.strParam3.empty()) displayType = command.strParam3;
}

Shared<CampaignInfo> UICampaignInfo::campaign() const { return ClientData::instance->campaignInfo.get(displayType); }

void UICampaignInfo::onCreated() {
    keepFresh(*this, [this] {
        // campaignInfo is replaced before drawing, since RefreshUI() reads the field. If the
        // campaign has gone from the data, the last one drawn stays.
        if (campaign()) campaignInfo = campaign(), RefreshUI();
    });
}

// What is known already is shown at once.
void UICampaignInfo::onEnabled() {
    // Not run when nothing is known but a query will follow, because show() would close the page
    // before the reply could come.
    if (campaign() || !queryWhenEnable) show();
    // show() may just have closed the page, hence the test before asking.
    if (isOn() && queryWhenEnable) UpdateCampaign();
}

void UICampaignInfo::UpdateCampaign() {
    ServerRequest::run(
        this, {.failedCaption = queryFailed(), .fetchesNothing = true}, [this](const auto& reply) { query(reply); },
        [this](const ServerReply&) {
            // The player may have left during the request, and show() itself may close the page,
            // so isOn() is tested before each step.
            if (isOn()) show();
            if (isOn()) Refreshed();
        },
        [this] { Close(); });
}

void UICampaignInfo::show() {
    campaignInfo = campaign();
    if (!campaignInfo) {
        logWarning("Campaign info is null.");
        return Close();
    }
    PlayBGM();
    RefreshUI();
}

void UICampaignInfo::PlayBGM() const {
    if (campaignInfo)
        MusicManager::play(campaignInfo->bgm.empty() ? Text(ProjectConfig::MUSIC_CAMPAIGN) : campaignInfo->bgm, 0.5f,
                           0.5f);
}

void UICampaignInfo::Close() {
    // Inside a UICampaignQuest the whole layer closes, and its Close() replays the lobby's music
    // itself; the early return keeps that from being done twice.
    if (UICampaignQuest* const layer = object().getInParents<UICampaignQuest>()) return layer->Close();
    UIViewFlow::Close();
    LobbyMode::ReplayBGM();
}

// --- What it shows

static void showDoors(const List<Slot<UIButton>>& buttons, const List<int>& ids) {
    // Button i belongs to ids[i], the same index by which the click handlers pick the shop or
    // gacha. A button without an id above 0 is hidden: three buttons with ids {12, 0} leave only
    // the first.
    for (int i = 0; i < buttons.count(); i++)
        buttons[size_t(i)]->object().active(i < ids.count() && ids[size_t(i)] > 0);
}

static std::string timeOf(const TimePeriod& time) {
    if (time.IsInTime(ServerClock::serverTime())) return time.GetTC_Until("2a_campaign_until");
    return Caption::Get(time.IsExpiredTime(ServerClock::serverTime()) ? "ui_time_isExpired" : "ui_time_hasNotStarted");
}

// Needs campaignInfo to be set. SetupRankInfo() and SetupHelperAndInfo() are virtual, so derived
// pages can change those parts and keep the rest.
void UICampaignInfo::RefreshUI() {
    drawnFresh(*this);
    const CampaignInfo& info = *campaignInfo;
    title->text(info.GetName());
    bgTex->object().active(!info.bg.empty());
    if (!info.bg.empty()) bgTex->mainTexture(FileManager::LoadBG(info.bg));
    showBanner();
    displayCard->object().active(info.displayID > 0);
    if (info.displayID > 0) displayCard->Setup(0, New<Stuff>(info.displayID, 1), nullptr, "");
    activityTime->text(timeOf(*info.time()));

    // The page can also be open outside the campaign's period; battles can be entered only within
    // it.
    btn_enterBattle->object().active(info.time()->IsInTime(ServerClock::serverTime()));
    showDoors(btn_shop, info.shops);
    showDoors(btn_gacha, info.gachas);
    entrance_task->active(!info.tasks.empty());
    entrance_taskGroup->active(!info.taskGroups.empty());

    showItems();
    showPoints();
    showBonusCards();
    SetupRankInfo();
    SetupHelperAndInfo();
    showIntroPages();
}

void UICampaignInfo::showBanner() {
    // A logo takes precedence over a banner; a template with none of the three slots shows
    // neither.
    if (logo) {
        logo->bundleName = campaignInfo->bannerBundle, logo->assetName = campaignInfo->bannerAsset;
        logo->LoadLocalizer2D();
    } else if (bannerTransform || bannerTexture) {
        // The former banner object is handed in and the result kept, so that the next refresh can
        // pass it on again.
        banner = banner::show(*campaignInfo->banner(), bannerTransform, banner, bannerTexture);
    }
}

void UICampaignInfo::showItems() {
    const List<int>& items = campaignInfo->items;
    // Gives 0 for places past the end of the list, so surplus tiles are hidden by the same test as
    // ids of 0.
    const auto idAt = [&](int i) { return i < items.count() ? items[size_t(i)] : 0; };
    for (int i = 0; i < displayItem.count(); i++) {
        displayItem[size_t(i)]->object().active(idAt(i) > 0);
        if (idAt(i) > 0) displayItem[size_t(i)]->Setup(i, ClientData::instance->GetItem(idAt(i)), nullptr, "");
    }
    for (int i = 0; i < displayItem_updateSelfVer.count(); i++) {
        displayItem_updateSelfVer[size_t(i)]->object().active(idAt(i) > 0);
        if (idAt(i) > 0) displayItem_updateSelfVer[size_t(i)]->PreSetup(idAt(i), nullptr);
    }
}

// A campaign without points of its own takes stamina, which is refilled elsewhere.
void UICampaignInfo::showPoints() {
    const Text& key = campaignInfo->defPointKey;
    const auto own = key.empty() ? nullptr : DefPointData::GetInstance()->GetDataInfo(key);
    // Without a point type of its own, or with a key that the table doesn't know, the button shows
    // ap with false; true needs both an own type and a running campaign.
    btn_addPoint->Show(own ? DefPointData::Type(own->id) : DefPointData::Type::ap,
                       own && campaignInfo->time()->IsInTime(ServerClock::serverTime()));
}

// The entrance is hidden when no card has a bonus. A template without bonusCard_table returns
// early too, and its bonusHint is then left untouched.
void UICampaignInfo::showBonusCards() {
    const List<BonusCard> cards = bonusCardsOf(*campaignInfo);
    bonusCard_entrance->active(!cards.empty());
    if (cards.empty() || !bonusCard_table) return;
    // Handed to the hub because this method is no coroutine and can't wait for the list; the hint
    // below is set without waiting for the rows.
    CoRoutineHub::GetInstance()->startTask(
        bonusCard_table->ShowList(cards, [cards](int i, BaseUITableObject& row, bool&) {
            const BonusCard& card = cards[size_t(i)];
            UICard& tile = componentOf<UICard>(row.object());
            tile.Setup(i, New<Stuff>(card.id, 1), nullptr, "");
            // The rate is a factor, shown as the percentage above 1: 1.5 gives (1.5 - 1) * 100 =
            // 50.
            tile.stuffInfo->text(Caption::Get("x_bonusHint", BattleFormula::ToInt((card.rate - 1) * 100)));
        }));
    // The hint names the item of the first card that has one. If none has, itemID is not above 0,
    // item becomes null and the text is cleared.
    const BonusCard finder = cards.find([](const BonusCard& card) { return card.itemID > 0; });
    const auto item = finder.itemID > 0 ? ItemData::GetInstance()->GetDataInfo(finder.itemID) : nullptr;
    bonusHint->text(item ? Caption::Get("2a_worldboss_breakReward_hint_type3",
                                        BattleFormula::ToInt(double(campaignInfo->bonusMax) * 100), item->GetName())
                         : "");
}

// Also called by EnterPVE() before a page was drawn, so it may use only campaignInfo and the
// player's data. A ranking is null when the campaign doesn't rank; the reward buttons show only
// with a ranking, so their handlers have one to pass on.
void UICampaignInfo::SetupRankInfo() {
    const CampaignInfo& info = *campaignInfo;
    const Text& order = ClientData::instance->myProfile->knightUID;
    myRanking = info.canRank ? ClientData::GetRanking(displayType, info.id) : nullptr;
    knightRanking = info.knight_canRank ? ClientData::GetKnightRanking(displayType, info.id, order) : nullptr;
    rankInfo->object().active(info.canRank);
    if (info.canRank) rankInfo->Setup(myRanking, info.rewardPointType);
    if (knightRanking) knightRankInfo->Setup(knightRanking, info.rewardPointType);
    btn_activityRankReward->object().active(myRanking != nullptr);
    btn_campaignRankReward_knight->object().active(knightRanking != nullptr);
}

void UICampaignInfo::SetupHelperAndInfo() {
    helperAndInfo->Setup(campaignInfo->infoFlag, "");
    helperAndInfo->object().active(!campaignInfo->infoFlag.empty());
}

// Entrance, page and flag share one index. Pages beyond the flags are closed, so that one left
// open by another campaign doesn't remain.
void UICampaignInfo::showIntroPages() {
    const List<Text>& flags = campaignInfo->extraFlag;
    for (int i = 0; i < intro_entrance.count(); i++) intro_entrance[size_t(i)]->active(i < flags.count());
    for (int i = 0; i < intro_page.count(); i++)
        i < flags.count() ? intro_page[size_t(i)]->SetPassiveFlag(flags[size_t(i)]) : intro_page[size_t(i)]->Close();
}

// --- Doors

static void go(CommandType type, int param1, int param2 = -1) {
    CommandManager::Execute(CommandData(type, param1, param2));
}

// An id is passed on only when there is no choice to make: {7} gives 7, while {} and {7, 9} give
// -1.
static int only(const List<int>& ids) { return ids.count() == 1 ? ids[0] : -1; }

// index must be a valid place in shops; showDoors() hides the buttons that have none.
void UICampaignInfo::ClickBtnShop(int index) { go(CommandType::SHOP_ABOVE, campaignInfo->shops[size_t(index)]); }
void UICampaignInfo::ClickBtnGacha(int index) { go(CommandType::GACHA, campaignInfo->gachas[size_t(index)]); }
void UICampaignInfo::ClickBtnTask() {
    CommandManager::ExecuteAbove({CommandType::TASK, int(TaskType::Limit), only(campaignInfo->tasks)});
}
void UICampaignInfo::ClickBtnTaskGroup() {
    CommandManager::ExecuteAbove({CommandType::TASK_GROUP, only(campaignInfo->taskGroups), -1});
}
void UICampaignInfo::ClickActivityRankReward() { UICampaignRankReward::Open(myRanking, campaignInfo); }
void UICampaignInfo::ClickCampaignRankReward_knight() {
    UICampaignRankReward_knight::OpenKnight(knightRanking, campaignInfo);
}
