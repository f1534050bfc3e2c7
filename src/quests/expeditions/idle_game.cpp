/*
 * Shows how long the main team has been wandering and hands over what it has gathered. A coroutine
 * redraws the status every second from the server's clock and asks the server for its count once
 * per step. Changed client data sets up the whole view again while it is on. Receiving settles the
 * expedition with the wish to continue, then queues the finds as pop-ups among the lobby's others.
 */
#include "quests/expeditions/idle_game.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/effect/particles.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/expedition_data.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/player_replies.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(IdleGame)

Shared<Expedition> IdleGame::expedition() const {
    return ClientData::instance->myExpedition.find([this](const auto& one) { return one->id == main_expeditionID; });
}

int IdleGame::secondsPerStep() const {
    const auto info = ExpeditionData::GetInstance()->GetDataInfo(main_expeditionID);
    return info ? info->GetPerSecond() : -1;
}

void IdleGame::onCreated() {
    ClientData::whenChanged(*this, [this] {
        if (isOn()) Setup();
    });
}

void IdleGame::onEnabled() {
    Setup();
    startTask(Follow());
}

bool IdleGame::CanReceive() const {
    const auto own = expedition();
    // Goes by the server's count, whereas the box of finds goes by elapsed time, so the box may
    // appear a little before this turns true.
    return own && own->accumulateCount > 0;
}

// The server counts the steps: it is asked once for each.
Routine IdleGame::Follow() {
    const int step = secondsPerStep();
    for (int seconds = 0;; seconds++) {
        UpdateExpdStatus();
        co_await Wait::seconds(1);
        // The first request goes out after one second, because 0 is a multiple of each step; with
        // a step of 60 the next follows a minute later. The test for a positive step also prevents
        // a division by zero.
        if (step > 0 && seconds % step == 0)
            ServerAPI::GetUserData({"Expedition"}, true, false, On(this, [this] { UpdateExpdStatus(); }), true);
    }
}

void IdleGame::UpdateExpdStatus() {
    const auto own = expedition();
    const int step = secondsPerStep();
    const int most = step * ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_accumulatedMax");
    // Without an expedition no time has passed.
    const int64_t gone =
        own ? (ServerClock::serverTime().unixMilliseconds() - own->startDateTime().unixMilliseconds()) / 1000 : 0;
    // Time stops at the full store and never falls below 0, even if the start lies ahead of the
    // clock. The inner max keeps the bounds in order when the step is -1 and most is negative.
    // With a step of 600 and 12 steps the limit is 7200; after 3725 seconds the label reads
    // 1:02:05.
    const int time = int(std::clamp<int64_t>(gone, 0, std::max(0, most)));
    cumulativeTime->text(format("{0:0}:{1:00}:{2:00}", time / 3600, time / 60 % 60, time % 60));
    findBox->active(step > 0 && time >= step);
    findGlitter->object().active(step > 0 && time >= step);
    // One particle for each full minute, 62 in that example. The rate is the count divided by the
    // lifetime, which keeps about that many alive.
    findGlitter->maxCount = time / 60;
    findGlitter->rate = float(findGlitter->maxCount) / findGlitter->life;
    // Also true when the step is unknown, since time is then 0 and most is not above it; the team
    // stands still.
    const bool isFull = time >= most;
    questName->text(!stage_ ? ""
                            : Caption::Get(std::string("2_lobby_idleGame_autoExplore") + (isFull ? "_reached" : ""),
                                           stage_->GetName()));
    walk(!isFull);
}

void IdleGame::ReceivedGift() {
    // A second tap while the request is under way is dropped. Each way out must call ended, or the
    // finds could not be received again.
    if (std::exchange(isReceivingGift, true)) return;
    const auto ended = [this] {
        isReceivingGift = false;
        UpdateExpdStatus();
    };
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_expedition_settleResultFailed",
         .action = "2_lobby_expedition_settleResult",
         .tellsBriefly = true,
         .tellsLobby = false},
        [id = main_expeditionID](auto reply) { ServerAPI::SettleExpedition(id, true, reply); },
        [this, ended](const ServerReply& reply) {
            const auto found = reply.readUnlessRefused<APIData::SettleExpeditionResult>()->finalRewards;
            ended();
            if (found && (found->HasReward() || found->HasAnyExp()))
                showRewards(found);
            else
                UIPopUp_::Open(Caption::Get("2_lobby_expedition_subTitle"),
                               Caption::Get("2_lobby_expedition_settleResultEmpty"));
            LobbyMode::instance->MustTriggerAfterEveryGetUserData();  // only now: the finds come first
        },
        ended);
}

// They wait for whatever else the lobby shows by itself.
void IdleGame::showRewards(const Shared<BattleResult>& rewards) {
    // Queues one pop-up under its key. The callback given to open triggers the queue for that key
    // again, so it has to be called even if nothing could be opened; otherwise the pop-ups behind
    // it would wait.
    const auto show = [](const char* key, std::function<void(Callback<>)> open) {
        UIPopManager::GetInstance()->EnqueueData({.key = key, .isSuper = true, .setupFunc = [=](const Ref<Object>&) {
                                                      open([key] { UIPopManager::GetInstance()->TriggerPOPUI(key); });
                                                      return true;
                                                  }});
    };
    constexpr const char* kTitle = "2_lobby_btSettle_expd_title";
    show("IdleGameRewardResult", [=](Callback<> closed) {
        ClientData::instance->rewardList = rewards->loots;
        if (!LobbyMode::ShowRewardResult(kTitle, 0, closed, closed, true)) closed();
    });
    const List<Text> members = expedition() ? expedition()->assetIDs : kEmpty;
    if (rewards->HasAnyExp())
        show("IdleGameRewardSettleUI", [=](Callback<> closed) {
            // A copy, because the first pop-up reads the loots of the same result; emptying them
            // in place would take them away from it.
            const auto learnt = New<BattleResult>(*rewards);
            learnt->loots = kEmpty;  // these were shown already
            if (!LobbyMode::OpenRewardSettleUI(kTitle, learnt, "onlyExp_", closed, members)) closed();
        });
    UIPopManager::GetInstance()->TriggerPOPUI("IdleGame");
}
