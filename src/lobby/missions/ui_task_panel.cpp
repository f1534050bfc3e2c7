/*
 * Lists the player's missions by tab or by one preset kind, and handles the requests that collect
 * or buy back their rewards. Opening the page or a new server day fetches the missions; Refill
 * then restarts ShowList, which turns the result of rowsOf into rows and gathers prevCompleteList
 * for "collect all". A preset tab or mission waits in selectTab and selectTaskID until ShowList
 * uses it. The static ReceiveTaskGift serves other pages too and ends by calling them back to
 * redraw.
 */
#include "lobby/missions/ui_task_panel.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_clock.h"
#include "net/task_progress.h"
#include "shop/cashier_data.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UITaskPanel)

void UITaskPanel::SetupLibrary(int card) {
    cardID = card;
    PresetSelect(TaskType::Library, -1);
}

void UITaskPanel::onCreated() {
    keepFresh(*this, [this, day = serverDay()]() mutable {
        std::exchange(day, serverDay()) == day ? Refill() : fetch();  // at midnight they begin anew
    });
    reciveAllBtn->SetStateCustom(false);  // until there is something to collect
}

void UITaskPanel::onEnabled() {
    // A change of tab redraws from the known missions and asks the server if there are none.
    uiTab->Initialize("TaskPanel", On(this, [this] { ClientData::instance->myTask.empty() ? fetch() : Refill(); }));
    // With neither tabs nor a preset kind there is nothing to choose a list by.
    if (!uiTab && selectTab == TaskType::None) return Close();
    ResetAnimate();
    // Set before the first Refill, which may leave an empty tab just while this holds.
    isOpening = true;
    // As a part of a page that is in sight already, it begins with what is known.
    if (!object().get<UIPanel>() && !ClientData::instance->myTask.empty()) Refill();
    fetch();
}

void UITaskPanel::fetch() {
    // Refill has to come before the flag is cleared, or leaveEmptyTab would not run for the
    // fetched missions.
    const auto fill = [this] {
        Refill();
        isOpening = false;
    };
    // After a failed request the known missions are drawn; with none known the list says that they
    // could not be fetched.
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_task_getListFailed",
         .action = "2_lobby_task_getList",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        ServerAPI::GetTaskList, [fill](const ServerReply&) { fill(); },
        [=, this] { ClientData::instance->myTask.empty() ? sayUnfetched(*this, *scrollView) : fill(); });
}

void UITaskPanel::ResetAnimate() {
    for (const auto& tween : startAnimate)
        if (tween) tween->restart();
}

void UITaskPanel::Close() {
    CloseHistory(), CloseSpeedAccess();  // a way that leads on closes the page below them
    // Drops the preset, so that it does not decide the tab the next time the page opens.
    PresetSelect(TaskType::None, -1);
    UIViewFlow::Close();
}

// --- The list

void UITaskPanel::Refill() {
    drawnFresh(*this);
    if (isOpening) leaveEmptyTab();
    filling.stop();  // it may still be at the last tab
    filling = startTask(ShowList());
}

// Without tabs the kind stays in selectTab, which ShowList clears just where there are tabs.
TaskType UITaskPanel::shownType() const { return uiTab ? TaskData::Information::GetType(uiTab->activeTab) : selectTab; }

UITaskPanel::Rows UITaskPanel::rowsOf(TaskType type) const {
    const TaskData& table = *TaskData::GetInstance();
    // Missed days belong to daily missions, so this tab reads the daily table and makes its rows
    // from the progress log.
    const bool isMissed = type == TaskType::Retrieve;
    Rows rows = kEmpty;
    for (const auto& task : type == TaskType::Library ? table.GetLibraryTaskDataInfos(cardID)
                                                      : table.GetTaskDataInfos(isMissed ? TaskType::Daily : type)) {
        const auto progress = ClientData::instance->GetTaskProgress(task->id);
        const bool isRunning = task->time()->IsInTime(ServerClock::serverTime(), true);
        // A mission whose time is over stays listed as long as its reward can still be received.
        if (task->invisible || (!isRunning && !task->CanReceived(progress))) continue;
        if (!isMissed) rows.add({task});
        if (!isMissed || !progress) continue;
        for (const auto& [day, count] : progress->countLog) {
            int index = -1;
            // A day below the amount has its own price, and a negative price means that it is not
            // offered. With amount 5 and count 3 retrieveIncomplete decides: 20 or 0 gives a row,
            // -1 gives none.
            const int price = count < task->amount ? task->retrieveIncomplete : task->retrieveComplete;
            // The log's key is a text; the day is skipped if it is not a number.
            if (price >= 0 && parseNumber(day, index)) rows.add({task, index});
        }
    }
    return rows;
}

// The last tab is kept, unless it has nothing to show and another one has something to collect.
void UITaskPanel::leaveEmptyTab() {
    // Received missions without limit stand in the history, so they do not make their tab worth
    // keeping.
    const auto isListed = [this](const Row& row) {
        const auto progress = ClientData::instance->GetTaskProgress(row.task->id);
        const bool isInHistory = shownType() == TaskType::NoLimit && progress && progress->received;
        return !isInHistory && row.task->IsPreTaskDone();
    };
    // A preset tab is kept even if it is empty.
    if (!uiTab || selectTab != TaskType::None || rowsOf(shownType()).any(isListed)) return;
    const auto waits = [](const Row& row) {
        // Rows of missed days have an index of 0 or more in the log and do not count as rewards to
        // collect.
        return row.countLogIndex < 0 && row.task->CanReceived(ClientData::instance->GetTaskProgress(row.task->id)) &&
               row.task->IsQualified() && row.task->IsPreTaskDone();
    };
    // The first such tab in the order of the tab list wins.
    for (const Text& tab : uiTab->tabList)
        if (rowsOf(TaskData::Information::GetType(tab)).any(waits)) return uiTab->ShowTab(tab);
}

Routine UITaskPanel::ShowList() {
    const UILoading::Scope loading;
    co_await Wait::frame();
    // The preset is used once and then cleared, so later redraws follow the player's choice. It
    // must be applied before shownType reads the active tab.
    if (uiTab && selectTab != TaskType::None) {
        uiTab->activeTab = TaskData::Information::GetType(std::exchange(selectTab, TaskType::None));
        uiTab->RefreshTabSelection();
    }
    const TaskType type = shownType();
    const bool isMissed = type == TaskType::Retrieve;
    const SortOrder order = uiTab ? uiTab->order : SortOrder::ASCENDING;
    receiveHistoryBtn->active(type == TaskType::NoLimit);
    SetReciprocal();

    // Emptied before the rows are built, so that rewards of the last tab cannot be collected from
    // this one.
    prevCompleteList = kEmpty;
    reciveAllBtn->SetStateCustom(false);
    scrollView->SetEmptyHint(scrollView->counter(), Caption::Get("2_lobby_task_empty_" + toText(type)));
    scrollView->SetSort(order == SortOrder::ASCENDING ? BaseScrollView::SortByNumericNameAscending
                                                      : BaseScrollView::SortByNumericNameDesc);
    scrollView->about(uiTab->choice() + " " + toText(cardID));
    Ref<UITask> chosen;
    // The references to locals hold because the routine waits here until the list is done; the row
    // callbacks, which live longer, capture just the page.
    co_await scrollView->ShowList<UITask>(rowsOf(type), [&, this](int, const Row& row, UITask& task, bool& isShown) {
        task.showReceived = type != TaskType::NoLimit;  // those stand in the history
        task.receiveCB = On(this, [this](int id) { ReceiveTaskCB(id); });
        task.retrieveCB = On(this, [this](int id, int day) { RetrieveTaskCB(id, day); });
        task.askQuestCB = On(this, [this](const auto& areas, const auto& quests) { ShowSpeedAccess(areas, quests); });
        isShown = task.Initialize(row.task, order, row.countLogIndex);
        // Comes before the checks below, so a mission with nothing to collect can be the chosen
        // one too.
        if (isShown && row.task->id == selectTaskID) chosen = task;
        // Missed days go to the server by another request, RetrieveTaskGift, and must stay out of
        // "collect all".
        if (!isShown || isMissed || !task.canReceive || !row.task->IsQualified()) return;
        prevCompleteList.add(row.task->id);
        reciveAllBtn->SetStateCustom(true);
    });
    if (chosen) chosen->CenterOnThis();
    // Forgotten after its first use, or each redraw would scroll back to it.
    selectTaskID = -1;

    const int waiting = prevCompleteList.count();
    reciveAllBtn->object().active(!isMissed);
    // There are captions for none, one and several: with 7 waiting, the one ending in 2 is used
    // and gets the 7.
    waitingLabel->text(Caption::Get("2_lobby_task_waiting_" + toText(std::min(waiting, 2)), waiting));
    speech->active(true);
}

void UITaskPanel::SetReciprocal() {
    const auto tasks = TaskData::GetInstance()->GetTaskDataInfos();
    const auto hasOpen = [&](TaskType type) {
        return tasks.any([&](const auto& task) {
            const auto progress = ClientData::instance->GetTaskProgress(task->id);
            // No progress yet counts as open. The countdown of a kind is shown while at least one
            // of its missions has not been received.
            return task->taskType == type && (!progress || !progress->received);
        });
    };
    dailyTask_reciprocal->object().active(hasOpen(TaskType::Daily));
    weeklyTask_reciprocal->object().active(hasOpen(TaskType::Weekly));
}

// --- Rewards

void UITaskPanel::ReceiveTaskGift(UIViewFlow& page, Call call, Callback<> successCB) {
    ServerRequest::run(
        &page,
        {.failedCaption = "2_lobby_task_askReceived_failed",
         .action = "2_lobby_task_askReceived",
         .close = On(&page, [&page] { page.Close(); })},
        std::move(call),
        [successCB](const ServerReply& reply) {
            const auto rewards = reply.read<APIData::EnterBattleResult>()->rewards;
            // A reply without rewards empties the list, so the loot of an earlier reply does not
            // stay in it.
            ClientData::instance->rewardList = rewards ? rewards->loots : List<Shared<Stuff>>(kEmpty);
            LobbyMode::TriggerCardAnimate([rewards] {
                constexpr const char* kTitle = "2_lobby_task_rewardTitle";
                // Experience needs the settlement page, which is handed the rewards; otherwise the
                // plain result is shown.
                if (rewards && rewards->experience > 0)
                    LobbyMode::OpenRewardSettleUI(kTitle, rewards, "", nullptr);
                else
                    LobbyMode::ShowRewardResult(kTitle, 0, nullptr, nullptr, true);
            });
            // The same callback is handed over for a failed request, so the page is redrawn in
            // both cases. It does not wait for the reward window to be closed.
            successCB();
        },
        On(&page, successCB));
}

// Behind a padlock is the pass that opens it.
static Shared<CashierData::Product> missingPass(int taskID) {
    const auto task = TaskData::GetInstance()->GetTaskDataInfo(taskID);
    if (!task || task->IsQualified()) return nullptr;
    // The first product that can be bought and grants exactly the qualification of the mission.
    return CashierData::GetInstance()->productList.find([&](const Shared<CashierData::Product>& product) {
        return product->ProductsHasQualify() == task->qualification && product->CanBuy();
    });
}

void UITaskPanel::ReceiveTaskCB(int taskID) {
    // A locked mission opens the shop instead of sending a request. If no such pass is on sale,
    // the request goes out and the server decides.
    if (const auto pass = missingPass(taskID))
        return CommandManager::Execute(CommandData(CommandType::CASHIER_BUTTON, pass->id, -1));
    ReceiveTaskGift(
        *this, [taskID](auto reply) { return ServerAPI::ReceiveTaskGift({taskID}, reply); }, [this] { Refill(); });
}

void UITaskPanel::RetrieveTaskCB(int taskID, int countLogIndex) {
    // Missed days are sent by mission id as text: mission 12 with index 3 becomes "12" with the
    // list 3.
    const Map<Text, List<int>> day{{toText(taskID), {countLogIndex}}};
    ReceiveTaskGift(*this, [day](auto reply) { return ServerAPI::RetrieveTaskGift(day, reply); }, [this] { Refill(); });
}

void UITaskPanel::ReceiveAllTask() {
    UIPopUp_::Open(Caption::Get("2_lobby_task_askReceive_title"), Caption::Get("2_lobby_task_askReceive_msg"),
                   On(this,
                      [this] {
                          // The ids are taken when the player confirms, so a redraw behind the
                          // question is taken into account.
                          const auto all = [ids = prevCompleteList](auto reply) {
                              return ServerAPI::ReceiveTaskGift(ids, reply);
                          };
                          ReceiveTaskGift(*this, all, [this] { Refill(); });
                      }),
                   nullptr);
}
