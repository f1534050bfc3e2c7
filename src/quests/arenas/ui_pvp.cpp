/*
 * Runs the arena page, from asking for opponents to preparing a fight. query asks the server,
 * Refreshed makes sure that an answered request leaves a list, and RefreshUI draws the rates, the
 * refresh controls and the rows. A click on a row asks for a battle map and opens the preparation
 * page with it. ClientData's battleList is the state between these steps: no list means not
 * answered yet, an empty one means no opponents. UI3v3 uses the same flow but lets it start only
 * after its teams have been checked.
 */
#include "quests/arenas/ui_pvp.h"

#include "battle/battle_data_cache.h"
#include "battle/battle_formula.h"
#include "cards/teams/ui_team_for_normal.h"
#include "core/caption.h"
#include "core/time_period.h"
#include "engine/time/device_clock.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/ui_play_log_consume.h"
#include "lobby/profile_personal.h"
#include "masterdata/config_data.h"
#include "net/battle_enemy_data.h"
#include "net/battle_replies.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "quests/arenas/ui_pre_check_campaign_enter.h"
#include "quests/arenas/ui_pvp_enemy_object.h"
#include "quests/quest_prepare_ui_for_pvp.h"
#include "story/event_mode.h"
#include "ui/controls/refresh_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tutorial/help_and_info_system.h"
#include "ui/tutorial/tutorial_page_trigger.h"

DEFINE_COMPONENT(UIPvP)
DEFINE_COMPONENT(UI3v3)

static constexpr const char* kFirstVisit = "FirstArenaEventEnd";

// --- Opening

Ref<UIPvP> UIPvP::instance;
// UI3v3 skips UIPvP::onCreated and so never becomes the instance; its page does not count here.
bool UIPvP::IsOpening() { return instance && instance->object().active(); }

void UIPvP::onCreated() {
    UICampaignInfo::onCreated();
    instance = this;
    // Keeps its value for the life of the page, even after the story has set the flag.
    needDelayOpenHelper = !ClientData::instance->HasFlag(kFirstVisit);
}

void UIPvP::onEnabled() {
    // A request left unfinished by an earlier visit must not turn this visit's query into a
    // request for other opponents.
    isRefreshingByPlayer = false;
    UICampaignInfo::onEnabled();
    if (isOn() && needDelayOpenHelper) startTask(TellFirstArena());
}

Routine UIPvP::TellFirstArena() {
    co_await Wait::seconds(1);
    // The page may close yet, with a message that no story must cover.
    co_await Wait::until([this] { return !ServerRequest::isAsking(object()); });
    // Asked again because a page that is enabled a second time starts this routine again. The flag
    // is set before the event is triggered, so the story does not come twice.
    if (ClientData::instance->HasFlag(kFirstVisit)) co_return;
    ClientData::instance->SetFlag(kFirstVisit);
    LobbyMode::TriggerEvent("arena_1", "", nullptr, false, -1, -1);
    isFirstEventOpened = true;
}

void UIPvP::SetupHelperAndInfo() {
    // Until the story has been triggered, and again while an event runs, the help button is told
    // that its target is already opening.
    if (needDelayOpenHelper && helperAndInfo->helpButton)
        helperAndInfo->helpButton->isTargetObjectOpening =
            On(this, [this] { return !isFirstEventOpened || EventMode::eventRunning(); });
    UICampaignInfo::SetupHelperAndInfo();
}

// Before its first visit an arena may be known as one of the campaigns only.
Shared<CampaignInfo> UIPvP::campaign() const {
    const auto arena = ClientData::instance->GetPVPInfo(displayType);
    return arena ? arena : UICampaignInfo::campaign();
}

void UIPvP::query(const ServerAPI::callback_sro& reply) {
    ClientData::instance->battleList.remove(displayType);  // a reply without opponents may leave out their list
    // Both calls answer through the same reply; isRefreshingByPlayer alone decides whether other
    // opponents are requested.
    isRefreshingByPlayer ? ServerAPI::RefreshPVPInfo(displayType, reply) : ServerAPI::GetPVPInfo(displayType, reply);
}

void UIPvP::Refreshed() {
    // Reads and clears the flag in one step, so the rest period starts only after a refresh by the
    // player and the next query is an ordinary one.
    if (std::exchange(isRefreshingByPlayer, false)) refreshThings->UpdateRefreshTime(DeviceClock::now().ticks());
    // The index operator creates a missing entry, and the reference writes the empty list into
    // ClientData itself. The rows are then drawn again, because showEnemies does nothing while
    // there is no list.
    List<Shared<BattleEnemyData>>& opponents = ClientData::instance->battleList[displayType];
    if (!opponents.isNone()) return;
    opponents = kEmpty;
    showEnemies();
}

void UIPvP::Close() {
    UICampaignInfo::Close();
    BattleDataCache::ClearSetting();
    // A guide has waited until the arena is left.
    if (instance == Ref(this) && !ClientData::instance->HasFlag("TutorialGuildSkill_1") && LobbyMode::IsInLobby())
        LobbyMode::instance->MustTriggerAfterEveryGetUserData();
}

// --- What it shows

UIPvP::Manner UIPvP::manner() const {
    return {BattleFormula::pvp_damageRate(), BattleFormula::pvp_healRate(), "20_pvp_refreshEnemyCD"};
}

void UIPvP::RefreshUI() {
    UICampaignInfo::RefreshUI();
    defenceBtn->object().active(!campaignInfo->isTeamDefenceEquipAttack);
    showRates();
    showRefresh();
    showEnemies();
}

void UIPvP::showRates() {
    const Manner rates = manner();
    // A rate of 0 or less hides its label; 0.3 is passed to the caption as 30.
    const auto show = [](UILabel& label, const char* key, double rate) {
        label.object().active(rate > 0);
        label.text(Caption::Get(key, rate * 100));
    };
    show(*hint_damageRate, "20_pvp_btHint_damageRate", rates.damageRate);
    show(*hint_healRate, "20_pvp_btHint_healRate", rates.healRate);
}

void UIPvP::showRefresh() {
    // Holds its own pointer to the campaign and reads the server's time at each call, so a control
    // that keeps it gets a current answer.
    const auto isInTime = [info = campaignInfo] { return info->time()->IsInTime(ServerClock::serverTime()); };
    const auto askForOthers = On(this, [this] {
        // Set before UpdateCampaign, as query chooses its request by it.
        isRefreshingByPlayer = true;
        UpdateCampaign();
    });
    // The two refresh controls exclude each other: a campaign with a daily limit shows
    // uiRefreshBtn, one without it refreshThings. Both are set up either way.
    const bool isLimited = campaignInfo->HasDailyLimit(false);
    refreshThings->object().active(!isLimited);
    refreshThings->Setup(isInTime, nullptr, askForOthers, isInTime(), manner().refreshKey);
    uiRefreshBtn->object().active(isLimited);
    uiRefreshBtn->Setup({campaignInfo->id}, On(this, [this] { RefreshUI(); }));
    refreshFreeHint->active(campaignInfo->RestDailyTimes() > 0);
}

void UIPvP::showEnemies() {
    enemiesScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto fight = On(this, [this](const Text& uid) { ClickEnterPVPCB(uid); });
    const auto showProfile = [](const Text& uid) { ProfilePersonal::Show(uid); };
    const auto enemies = ClientData::instance->GetBattleList(displayType);
    if (enemies.isNone()) return;  // the server has not been asked yet
    // Joins the ids in order, so the key differs when other opponents come or their order changes.
    Text foes = "";
    for (const auto& enemy : enemies) foes += enemy->UID + "_";
    enemiesScrollView->about(foes);
    // The fill is a task that may still be running from the last call; without the stop, two would
    // fill the same view at once.
    filling.stop();
    filling = startTask(enemiesScrollView->ShowList<UIPvPEnemyObject>(
        enemies,
        [=, info = campaignInfo](int i, const Shared<BattleEnemyData>& enemy, UIPvPEnemyObject& row, bool& isShown) {
            // The index in front goes with the ascending sort chosen above: the fourth opponent,
            // at index 3, gets a name that begins with 03_.
            row.SetupUID(format("{0:00}_{1}", i, enemy->UID));
            // Setup of the row dereferences the player's data, so an opponent without any must be
            // left out here.
            isShown = ClientData::instance->GetPlayerInfo(enemy->UID) != nullptr;
            if (isShown) row.Setup(info, *enemy, fight, showProfile);
        }));
}

// --- Into a battle

void UIPvP::ClickEnterPVPCB(const Text& uid) {
    // The handler of the reply holds a copy of uid, since the reference may no longer be valid
    // when the server answers.
    ServerRequest::run(
        this,
        {.failedCaption = "20_pvp_EnterPVP_failed",
         .alsoFetch = On(this, [this](const auto& reply) { query(reply); }),
         .fetchesNothing = true,
         .tellsLobby = false},
        [&](const auto& reply) { ServerAPI::EnterPVP(displayType, uid, reply); },
        [this, uid](const ServerReply& reply) { prepareBattle(reply.read<APIData::OverwriteMapResult>(), uid); });
}

void UIPvP::prepareBattle(const Shared<APIData::OverwriteMapResult>& map, const Text& uid) {
    const Quest quest = questOf(map, -1);
    if (!quest) return;
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> opened =
        LobbyMode::OpenUI(config.GetConfig("20_pvp_prepareBattle_uiBundle_" + displayType),
                          config.GetConfig("20_pvp_prepareBattle_uiAsset_" + displayType), false, false);
    QuestPrepareUIForPvP* const page = opened ? opened->get<QuestPrepareUIForPvP>() : nullptr;
    if (!page) return;
    page->closeCB = nullptr;
    page->teamOfType = campaignInfo->type;
    // The opponent is written to BattleDataCache only when the player confirms, just before the
    // battle is prepared; opening the page alone does not change it.
    const auto go = On(this, [this, map, uid] {
        BattleDataCache::enemyUID = uid;
        PrepareBattleOkCB(map, -1);
    });
    page->Setup(quest, go, ClientData::instance->GetPlayerInfo(uid));
}

void UIPvP::SetDefenceTeam() {
    const auto page = LobbyMode::OpenUIByConfig<UITeamForNormal>("2_lobby_teamForFullView", false, false);
    if (!page) return;
    // No area and no quest, as a defence belongs to neither. The type passed to Setup below is the
    // one by which UIPvPEnemyObject finds an opponent's team.
    page->SetupBonusForMember(-1, -1);
    page->SetupFriendStatus(false, campaignInfo->defenceTeamCostMax, nullptr);
    page->Setup({campaignInfo->defenceTeamType});
}

// --- Three battles

UIPvP::Manner UI3v3::manner() const {
    return {BattleFormula::pvp_damageRate_3v3(), BattleFormula::pvp_healRate_3v3(), "20_pvp_3v3_refreshEnemyCD"};
}

// Checks the teams twice, as they may change while the check page is open. If that page cannot be
// opened, the wait ends at once and the second check closes the arena.
Routine UI3v3::CheckTeams() {
    const auto canFight = [this] { return UIPreCheckCampaignEnter::IsValidTeamData(campaign(), nullptr, false); };
    if (!canFight()) {
        co_await Wait::frame();  // what opens now would lie below this page
        const auto check = LobbyMode::OpenUIByConfig<UIPreCheckCampaignEnter>("20_precheck_entrance", false, false);
        if (check && campaign()) check->Setup(campaign(), nullptr);
        co_await Wait::whilst([check] { return check && check->object().active(); });
    }
    // Names UIPvP explicitly: a virtual call would reach the override of UI3v3 and start this
    // routine again.
    canFight() ? UIPvP::onEnabled() : Close();
}
