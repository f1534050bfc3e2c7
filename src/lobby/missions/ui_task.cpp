/*
 * Shows one mission as a row and turns clicks into callbacks for the list. Initialize first
 * settles the task, canReceive and the command, because showContent, showState and showTimes read
 * them afterwards. countLogIndex splits the behaviour: below 0 the row stands for the mission
 * itself, from 0 on for a missed day that can be retrieved at a price. The callbacks and step have
 * to be set before Initialize, whose results depend on them.
 */
#include "lobby/missions/ui_task.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/tween/sequence.h"
#include "lobby/command_manager.h"
#include "lobby/missions/task_command.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/stuff.h"
#include "net/task_progress.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(UITask)

static void show(const Slot<UILabel>& label, const Text& text) {
    label->object().active(!text.empty());
    label->text(text);
}

void UITask::onEnabled() {
    // Once info is set, enabling the row again does not fill it anew.
    if (!info && taskID > 0) Initialize(TaskData::GetInstance()->GetTaskDataInfo(taskID), SortOrder::ASCENDING);
}

bool UITask::Initialize(const Shared<TaskData::Information>& task, SortOrder order, int logIndex) {
    if (!task) return false;
    info = task, taskID = task->id, countLogIndex = logIndex;
    const auto progress = ClientData::instance->GetTaskProgress(taskID);
    // One ready mission in step is enough to make the whole row receivable, even when its own
    // reward is not ready.
    canReceive = info->CanReceived(progress, countLogIndex) || step.any([](const auto& other) {
        return other->CanReceived(ClientData::instance->GetTaskProgress(other->id));
    });
    // A received mission with a step still to be collected does not count as received, or its row
    // could be hidden too early.
    const bool isReceived = countLogIndex < 0 && !canReceive && progress && progress->received;
    command = commandOf(*info);

    // Ready rows and missed days get 0, open ones 1 and received ones 2. A descending list turns
    // this round with 2 - place, so that a ready row gets 2 and still comes first.
    const int place = countLogIndex >= 0 || canReceive ? 0 : isReceived ? 2 : 1;
    // The zeros make text order agree with number order: 12 becomes 0000012 and sorts before
    // 0000100.
    SetupUID(format("{0}_{1:0000000}_{2:0:0000000}_{3}",
                    prefixIgnoreReceivedOrNot        ? 1
                    : order == SortOrder::DESCENDING ? 2 - place
                                                     : place,
                    info->order, taskID, countLogIndex));
    showContent();
    showState(progress, isReceived);
    showTimes(progress);
    // A row without receiveCB is reported as hidden, though it has been filled.
    return receiveCB && (!isReceived || showReceived) && info->IsPreTaskDone();
}

void UITask::showContent() const {
    info->GetSprite(icon);
    show(nameLabel, info->GetName());
    show(infoLabel, info->GetInfo());
    const auto gifts = ClientData::GetGifts(info, info->gift_size, "gift_", "_{0}");
    // Tiles without a gift are hidden; gifts beyond the last tile appear only through
    // rewardListHint.
    for (int i = 0; i < rewards.count(); i++) {
        UITemplateCard& tile = *rewards[size_t(i)];
        if (i < gifts.count()) tile.Setup(i, gifts[size_t(i)], nullptr, "");
        tile.object().active(i < gifts.count());
    }
    rewardListHint->SetupList(gifts);
}

void UITask::showState(const Shared<TaskProgress>& progress, bool isReceived) {
    const bool isMissedDay = countLogIndex >= 0;
    // A template without lockedButton never locks, and a received mission no longer shows the
    // lock.
    const bool isLocked = lockedButton && !isReceived && !info->IsQualified();
    const bool isOpen = !isMissedDay && !isReceived && !canReceive && !isLocked;
    const int count = progress ? progress->GetCount(countLogIndex) : 0;
    progressLabel->text(format("{0} / {1}", count, info->amount));
    // An amount of 0 fills the bar instead of dividing by zero; 3 of 10 gives 0.3.
    progressBar->value(info->amount > 0 ? float(count) / float(info->amount) : 1);

    completeHint->active(count >= info->amount);

    goButton->object().active(isOpen && command);
    lockedButton->object().active(isLocked);
    lock->spriteName("icon_lock");
    // Besides a ready reward, the button also fills the place of goButton when there is neither
    // progress nor a command. SetStateCustom then gets false.
    receiveButton->object().active(isReceived ? showReceiveBtnWhenReceived
                                              : !isMissedDay && !isLocked && (canReceive || (!progress && !command)));
    receiveButton->SetStateCustom(canReceive);
    // Set before RegisterID, so that the button is registered for this task: 345 gives
    // ReceiveTask_345.
    receiveButton->buttonID = "ReceiveTask_" + toText(taskID);
    receiveButton->RegisterID();
    retrieveButton->object().active(isMissedDay);
    if (isMissedDay) setupRetrieve();

    for (const auto& part : readyHint) part->active(canReceive && !isLocked);
    for (const auto& part : recivedHint) part->active(isReceived);
    finishedHint->active(isMissedDay && canReceive);
    const int areas = info->condition == "battle" ? info->pArray1.count() : 0;
    // Asks only where there is a choice: one area with quests 1 and 2 shows the button, one area
    // with a single quest does not.
    checkQuestButton->object().active(areas > 1 || (areas == 1 && info->pArray2.count() > 1));
}

void UITask::JumpOpen() {
    lock->spriteName("icon_unlock");
    Sequence().append(Motion::jump(lock->object(), lock->object().position(), 36, 0.3f));
}

void UITask::setupRetrieve() {
    // A missed day that was completed has its own price. The amount is kept because
    // RetrieveButtonClick names it in its question.
    requireRetrieveAmount = canReceive ? info->retrieveComplete : info->retrieveIncomplete;
    retrieveConsume->Setup(ConfigIntData::GetInstance()->GetConfig("itemIDForFreeGem"), requireRetrieveAmount, -1, "");
}

// --- Times

bool UITask::IsViewTimeNear(const TimePeriod& viewTime) {
    const int days = ConfigIntData::GetInstance()->GetConfig("2_task_receiveTime_hint_visible_day");
    // A setting below 1 lifts the limit. With 3, an end in 2.5 days is near and one in 3.5 days is
    // not.
    return days < 1 || (viewTime.GetEndTime() - ServerClock::serverTime()).totalDays() <= days;
}

// The log of our own server counts days since 1970; of any other one, only the order is known.
static std::string missedDay(int index) {
    constexpr int64_t kDay = 24 * 60 * 60 * 1000, kRecent = 366;
    const int64_t today = ServerClock::serverTime().unixMilliseconds() / kDay;
    // An index too far from today is taken as a position counted from 0, so 4 is shown as day 5.
    if (std::abs(today - index) > kRecent) return Caption::Get("2_lobby_task_missedDay", index + 1);
    return Caption::Get("2_lobby_task_missedOn",
                        DateTime::fromUnixMilliseconds(index * kDay).toText("M/d", Zone::utc()));
}

void UITask::showTimes(const Shared<TaskProgress>& progress) const {
    using Rest = TimePeriod::RestTimeType;
    Text active = "", view = "";
    if (info->taskType > TaskType::NoLimit) {
        Rest type, ofView;
        active = info->time()->GetTC_RestTime(type);
        view = info->viewTime()->GetTC_RestTime(ofView);
        if (type != Rest::IS_EXPIRED && type != Rest::NO_LIMIT)
            active = Caption::Get("ui_passed_title", active), view = Caption::Get("ui_passed_title", view);
    }
    // A missed day takes the place of the remaining time.
    timeLabel->text(countLogIndex < 0 ? active : Text(missedDay(countLogIndex)));
    viewTimeLabel->text(view);
    viewTimeLabel->object().active(IsViewTimeNear(*info->viewTime()));
    receivedTime->text(progress ? Caption::Get("2_lobby_task_receiveTime", progress->updatedAt) : "");
}

// --- Clicks

void UITask::GO() {
    if (command) CommandManager::Execute(*command);
}

void UITask::RetrieveButtonClick() {
    // Only a row for a missed day asks, and retrieveCB runs only after the player has agreed.
    if (countLogIndex < 0) return;
    UIPopUp_::Open(Caption::Get("2_lobby_task_askRetrieve_title"),
                   Caption::Get("2_lobby_task_askRetrieve_msg", requireRetrieveAmount),
                   On(this, [this] { retrieveCB(taskID, countLogIndex); }), nullptr);
}
