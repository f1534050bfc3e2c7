#include "quests/expeditions/idle_game.h"

#include <cmath>

#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "core/file_manager.h"
#include "core/time_period.h"
#include "engine/tween/tweener.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/expedition_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "net/server_util.h"
#include "net/team.h"
#include "quests/finds_page.h"
#include "quests/quest_selector.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(IdleGame)

void IdleGame::onEnabled() {
    Setup();
    startTask(Follow());
}

// --- Where the team stands

void IdleGame::AutoCheckProgress() {
    isCheckingProgress = true;
    const auto quests = main_areaID > 0 ? BattleMapData::GetInstance()->GetDataInfos(main_areaID) : nullptr;
    if (main_areaID > 0 && quests.empty()) logError(format("找不到主線區域資料({0})", main_areaID));
    stage = nullptr;
    for (const Quest& quest : quests) {
        if (!quest->time()->IsArrivedTime(ServerUtil::serverTime())) continue;
        stage = quest;
        if (quest->IsPassedThisQuest()) continue;
        if (quest->forceBattle && quest->questID != refusedQuest) return enterForced(quest);
        break;
    }
    Setup();
    isCheckingProgress = false;
}

void IdleGame::enterForced(const Quest& quest) {
    LobbyMode::EnterBattleInit(quest->areaID, quest->questID, quest->teamType(),
                               On(this, [this] { AutoCheckProgress(); }), nullptr);
    startTask(WaitForEntry(quest->questID));
}

// Where no battle comes of it, for want of stamina or of a connection, the player must not be locked out of the hall.
Routine IdleGame::WaitForEntry(int quest) {
    co_await Wait::whilst([] { return BattleDataCache::isEnteringBattle; });
    if (MySceneManager::NextScene == MySceneManager::BATTLE) co_return;
    refusedQuest = quest;
    AutoCheckProgress();
}

void IdleGame::Setup() {
    questBG->object().active(stage != nullptr);
    if (stage) questBG->mainTexture(FileManager::LoadBG(stage->BattleBG));
    const bool canGoOn = stage && !stage->IsPassedThisQuest();
    goNextStage->SetStateCustom(canGoOn);
    cantGoNextStageHint->active(stage && !canGoOn);
    showTeam();
    isWalking = false;
    UpdateExpdStatus();
}

void IdleGame::showTeam() {
    ClientData& data = *ClientData::instance;
    const auto team = data.GetTeam(BATTLE_TYPE::NORMAL, data.GetTeamStatus(BATTLE_TYPE::NORMAL));
    for (int i = 0; i < teammates.count(); i++) {
        const Text id = team && i < team->member.count() ? team->member[size_t(i)] : Text("");
        const auto card = id.empty() ? nullptr : data.GetAsset(id).as<Card>();
        teammates[size_t(i)]->object().active(card != nullptr);
        if (card) teammates[size_t(i)]->Setup_btChar_skeleton(card->GetSkinInfo());
    }
}

// --- What it has found

Shared<Expedition> IdleGame::expedition() const {
    return ClientData::instance->myExpedition.find([this](const auto& one) { return one->id == main_expeditionID; });
}

bool IdleGame::CanReceive() const {
    const auto own = expedition();
    return own && own->accumulateCount > 0;
}

int IdleGame::secondsPerStep() const {
    const auto info = ExpeditionData::GetInstance()->GetDataInfo(main_expeditionID);
    return info ? info->GetPerSecond() : -1;
}

int IdleGame::secondsAtMost() const {
    return ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_accumulatedMax") * secondsPerStep();
}

// The server counts the steps: it is asked once for each.
Routine IdleGame::Follow() {
    for (int seconds = 0;; seconds++) {
        UpdateExpdStatus();
        co_await Wait::seconds(1);
        if (secondsPerStep() > 0 && seconds % secondsPerStep() == 0)
            ServerAPI::GetUserData({"Expedition"}, true, true, On(this, [this] { UpdateExpdStatus(); }), true);
    }
}

void IdleGame::UpdateExpdStatus() {
    const auto own = expedition();
    receivedReward->object().active(own != nullptr);
    if (!own) return;
    const int most = secondsAtMost();
    const int gone = int(std::lrint((ServerUtil::serverTime() - own->startDateTime()).totalSeconds()));
    const int time = std::clamp(gone, 0, std::max(0, most));
    cumulativeTime->text(format("{0:0}:{1:00}:{2:00}", time / 3600, time / 60 % 60, time % 60));
    findBox->active(secondsPerStep() > 0 && time >= secondsPerStep());
    const bool isFull = gone >= most;
    questName->text(Caption::Get(isFull ? "2_lobby_idleGame_autoExplore_reached" : "2_lobby_idleGame_autoExplore",
                                 stage ? stage->GetName() : ""));
    walk(!isFull);
}

void IdleGame::walk(bool on) {
    if (std::exchange(isWalking, on) == on) return;
    for (const auto& motion : exploring) on ? motion->restart() : motion->enabled(false);
    for (const auto& mate : teammates)
        if (mate->object().active()) on ? mate->WalkAnimation() : mate->IdleAnimation();
}

void IdleGame::ReceivedGift() {
    if (std::exchange(isReceivingGift, true)) return;
    const auto ended = [this] {
        isReceivingGift = isWalking = false;
        UpdateExpdStatus();
    };
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_expedition_settleResultFailed",
         .action = "2_lobby_expedition_settleResultFailed",
         .tellsLobby = false},
        [id = main_expeditionID](auto reply) { ServerAPI::SettleExpedition(id, true, reply); },
        [this, ended](const ServerReply& reply) {
            ended();
            const auto found = reply.read<APIData::SettleExpeditionResult>()->finalRewards;
            if (found && !found->loots.empty())
                showRewards(found);
            else
                UIPopUp_::Open(Caption::Get("2_lobby_expedition_subTitle"),
                               Caption::Get("2_lobby_expedition_settleResultEmpty"));
            LobbyMode::instance->MustTriggerAfterEveryGetUserData();
        },
        ended);
}

// They wait for whatever else the lobby shows by itself.
void IdleGame::showRewards(const Shared<BattleResult>& rewards) {
    UIPopManager& queue = *UIPopManager::GetInstance();
    constexpr const char* kKey = "IdleGameRewardResult";
    queue.EnqueueData({.key = kKey, .isSuper = true, .setupFunc = [rewards](const Ref<Object>&) {
                           showFinds("2_lobby_btSettle_expd_title", rewards,
                                     [] { UIPopManager::GetInstance()->TriggerPOPUI(kKey); });
                           return true;
                       }});
    queue.TriggerPOPUI(kKey);
}

// --- Onwards

void IdleGame::GoNextStage() {
    if (!stage || stage->IsPassedThisQuest()) return;
    TutorialSystem::SendEvent(TutorialButtonEvent::GO_BATTLE);
    const auto go = On(this, [this, quest = stage] {
        LobbyMode::EnterBattleInit(quest->areaID, quest->questID, quest->teamType(),
                                   On(this, [this] { AutoCheckProgress(); }), nullptr);
    });
    QuestSelector::ForceIntoQuest(stage->areaID, stage->questID, {.prepareDone = go});
}
