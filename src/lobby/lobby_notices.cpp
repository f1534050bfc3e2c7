// Notices of the server: one after the other, each until the server knows that the player has seen it.
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/notify.h"
#include "net/server_request.h"
#include "story/event_mode.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

static Text keyOf(const Notify& notice) { return "Notify_" + toText(notice.stamp); }

// Queues the notice that the player's data hold at the moment. Its stamp stays in notifyQueue from
// the set-up until the server's reply, so refreshes in between return early instead of queueing it
// again. With triggerPOPUP false it just joins the queue, and the caller sets the queue going.
void LobbyMode::TriggerNotify(bool triggerPOPUP) {
    if (!ClientData::instance->myNotify || !IsInLobby()) return;
    const Shared<Notify> notice = ClientData::instance->myNotify->Clone();
    if (notifyQueue.contains(notice->stamp)) return;
    UIPopManager& queue = *UIPopManager::GetInstance();
    queue.EnqueueData({
        .key = keyOf(*notice),
        .isSuper = true,
        .checkFunc = IsInLobby,
        .setupFunc =
            [notice](const Ref<Object>&) {
                // Marked when its turn comes, not when it is queued: until then the stamp is
                // unknown to the check above.
                instance->notifyQueue.add(notice->stamp);
                CoRoutineHub::GetInstance()->startTask(instance->ShowNotify(notice));
                return true;
            },
    });
    if (triggerPOPUP) queue.TriggerPOPUI(keyOf(*notice));
}

Routine LobbyMode::ShowNotify(Shared<Notify> notice) {
    if (notice->type == "quickmsg") {
        // A blocker that is still up would cover a short message, so it waits 1.8 instead of 0.5
        // seconds.
        co_await Wait::seconds(customBlackBlocker->active() ? 1.8 : 0.5);
        UIPopUpNoReply::Quick(notice->msg);
        co_await Wait::seconds(1.5);
    } else if (notice->type == "prefab") {
        const Ref<Object> page = OpenUI(notice->title, notice->param1, true, false);
        // A page that could not be opened is null, which ends the wait at once, and the notice
        // counts as finished.
        co_await Wait::whilst([page] { return page && page->active(); });
    } else if (notice->type == "event") {
        co_await Wait::whilst(EventMode::eventRunning);
        TriggerEvent(notice->param1, "", On(this, [this, notice] { FinishNotify(notice); }), false, -1, -1);
        // The event's callback finishes the notice. Going on from here would finish it twice.
        co_return;
    } else if (notice->type != "upgrade") {
        // An unknown type is logged and still shown as a message, while "upgrade" shows nothing
        // and is finished right away.
        if (notice->type != "msg")
            logWarning(format("Invalid notify type: {0}, stamp: {1}", notice->type, notice->stamp));
        UIPopUp_::Open(notice->title, notice->msg, On(this, [this, notice] { FinishNotify(notice); }));
        co_return;
    }
    FinishNotify(notice);
}

// Whatever comes of it, the next pop-up gets its turn. One that the server did not hear of is not shown again here.
void LobbyMode::FinishNotify(Shared<Notify> notice) {
    const auto end = [notice] { UIPopManager::GetInstance()->TriggerPOPUI(keyOf(*notice)); };
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_closeNotify",
         .action = "2_lobby_closeNotify",
         .fetchesNothing = true,  // that would matter
         .blocks = false,
         .tellsLobby = false},
        [notice](auto reply) { ServerAPI::SetNotifyFinish(notice, reply); },
        [this, notice, end](const ServerReply&) {
            // The stamp goes before TriggerNotify looks at the player's data again. When the
            // request fails, it stays, and TriggerNotify passes over this notice.
            notifyQueue.remove(notice->stamp);
            end();
            TriggerNotify(true);
        },
        end);
}
