/*
 * Draws the missions of one task group in up to four tables, takes their rewards and leads to the
 * shop for a missing pass. Opening the page asks the server for the mission list, then the tabs or
 * a preset id decide the group, and Refill starts ShowTaskList. That routine sets group, tasks and
 * prevCompleteList, which the row callbacks, missingPass and "collect all" read later, so it has
 * to run before them. Refill and OpenLocks both end in ShowTaskList and are kept from running at
 * the same time.
 */
#include "lobby/missions/ui_task_group.h"

#include <set>

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "lobby/missions/ui_task_panel.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "shop/cashier/product_purchase.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/ui_tab_object.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UITaskGroup)

namespace {

using Info = Shared<TaskData::Information>;
using Groups = List<Shared<TaskGroupData::Information>>;

// A group is listed by its view time, which is a different period from the time() that showTimes
// counts down.
Groups openGroups() {
    Groups groups = TaskGroupData::GetInstance()->GetTable();
    groups.removeIf(
        [](const auto& group) { return group->invisible || !group->viewTime()->IsInTime(ServerClock::serverTime()); });
    return groups;
}

// Missions of one track that count the same deed.
bool isSameStep(const Info& a, const Info& b) {
    const auto deed = [](const TaskData::Information& t) {
        // The track is compared as free or paid, so two different passes count as one track. The
        // id is left out: two free missions with equal conditions and amount 5 are twins, while
        // amounts 5 and 10 make two steps.
        return std::tuple(t.qualification > 0, t.condition, t.condition2, t.pArray1.copy().items(),
                          t.pArray2.copy().items(), t.param1, t.param2, t.param3, t.param4, t.param5, t.amount);
    };
    return deed(*a) == deed(*b);
}

List<Info> stepOf(const Info& task, const List<Info>& all) {
    // The filter works on a copy, so the caller's list keeps its missions. A task that is in the
    // list matches itself and is part of its own step.
    List<Info> step = all.copy();
    step.removeIf([&](const Info& other) { return !isSameStep(task, other); });
    return step;
}

// Those whose reward the player may have now.
List<int> waitingOf(const List<Info>& tasks) {
    List<int> ids = kEmpty;
    for (const Info& task : tasks)
        if (task->IsQualified() && task->IsPreTaskDone() &&
            task->CanReceived(ClientData::instance->GetTaskProgress(task->id)))
            ids.add(task->id);
    return ids;
}

}  // namespace

void UITaskGroup::onCreated() {
    keepFresh(*this, [this] { showNews(); });
}

void UITaskGroup::showNews() {
    // News during the unlocking can be dropped, because OpenLocks ends with a full redraw that
    // reads the current state.
    if (opening.isRunning()) return;
    // The button is visible when the last draw found a missing pass. If missingPass now finds
    // none, the locks are about to open; in the other cases a plain redraw is enough.
    if (!purchaseButton->object().active() || missingPass()) return Refill();
    // Hidden at once, so that the next news does not take the same change for a new one.
    purchaseButton->object().active(false);
    // A draw still under way would set up the rows again while OpenLocks walks through them.
    filling.stop();
    opening = startTask(OpenLocks());
}

void UITaskGroup::onEnabled() {
    purchaseButton->object().active(false);  // until it is known what for
    // Forgetting the last group makes the first draw scroll to the top, even if the same group is
    // opened again.
    shown_ = nullptr;
    // If the request fails, missions that are already known are shown; with none known the page
    // closes.
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_task_getList_failed",
         .action = "2_lobby_task_getList",
         .close = On(this, [this] { Close(); }),
         .fetchesNothing = true},
        ServerAPI::GetTaskList, [this](const ServerReply&) { InitializeUI(); },
        [this] { ClientData::instance->myTask.empty() ? Close() : InitializeUI(); });
}

// --- Tabs

void UITaskGroup::InitializeUI() {
    uitab_category->object().active(taskGroupID < 0);
    uitab_list->object().active(taskGroupID < 0);
    if (taskGroupID >= 0) return Refill();
    // The set drops duplicates and sorts the categories as texts.
    std::set<Text> categories;
    for (const auto& group : openGroups()) categories.insert(toText(group->category));
    uitab_category->object().active(!categories.empty());
    uitab_category->Initialize("taskGroupCategory", List<Text>(std::vector<Text>(categories.begin(), categories.end())),
                               false, On(this, [this] { SetupTabTaskList(); }));
    SetupTabTaskList();
}

void UITaskGroup::SetupTabTaskList() {
    std::set<Text> sorted;  // as texts: order 10 before 9
    // With order 2, id 15 and name Spring the entry is "2#15@Spring". The order serves the sorting
    // and is cut off below, which leaves "15@Spring" as the key of the tab.
    for (const auto& group : openGroups())
        if (toText(group->category) == uitab_category->activeTab)
            sorted.insert(format("{0}#{1}@{2}", group->order, group->id, group->GetName()));
    List<Text> keys = kEmpty;
    for (const Text& key : sorted) keys.add(split(key, "#")[1]);
    // Must be set before Refill, because shownGroup asks whether this list is active to decide
    // between the tab and taskGroupID.
    uitab_list->object().active(!keys.empty());
    if (keys.empty()) return Refill();
    uitab_list->SetForceInitialize();
    uitab_list->Initialize(
        "taskGroup", keys, true, On(this, [this] { Refill(); }), [](const Ref<UITabObject>& tab, const Text& key) {
            // The id stands before the "@"; a key without a number there gives -1.
            const auto group = TaskGroupData::GetInstance()->GetDataInfo(numberOr(split(key, "@")[0], -1));
            if (!group) return;
            group->GetSprite(tab->icon);
            if (HintNewTimeUI* const hint = tab->object().getInChildren<HintNewTimeUI>()) {
                hint->startTime = group->dateBegin;
                hint->RefreshUI();
            }
        });
    Refill();
}

UITaskGroup::Group UITaskGroup::shownGroup() const {
    const bool isChosenByTab = taskGroupID < 0 && uitab_list->object().active();
    const int id = isChosenByTab ? numberOr(split(uitab_list->activeTab, "@")[0], -1) : taskGroupID;
    return TaskGroupData::GetInstance()->GetDataInfo(id);
}

// --- Missions

void UITaskGroup::Refill() {
    drawnFresh(*this);
    // Both routines write group, tasks and taskCounter, so neither may go on beside the new one.
    filling.stop(), opening.stop();
    filling = startTask(ShowTaskList());
}

// Once the player sees them again, behind what the pass has brought.
Routine UITaskGroup::OpenLocks() {
    // Loading pages are ignored; the wait ends when this page is the last of the remaining active
    // ones.
    co_await Wait::until([this] {
        List<Ref<Object>> pages = LobbyMode::instance->GetActiveUIs();
        pages.removeIf(UILoading::IsUILoading);
        return pages.back() == object();
    });
    for (const auto& table : {paid_1, paid_2})
        for (const auto& row : table->GetSortObjects()) {
            UITask* const task = row ? row->get<UITask>() : nullptr;
            // Rows without a visible lock cost no time. Five locks take 5 * 0.08 + 0.4 = 0.8
            // seconds until the redraw.
            if (!task || !task->lockedButton->object().isActiveInScene()) continue;
            task->JumpOpen();
            co_await Wait::seconds(0.08);
        }
    co_await Wait::seconds(0.4);
    // Awaited directly, since Refill would stop the very routine that runs here.
    co_await ShowTaskList();
}

Routine UITaskGroup::ShowTaskList() {
    group = shownGroup();
    // A preset group that does not exist closes the page; with tabs the page stays and shows its
    // empty hint.
    if (!group && taskGroupID >= 0) co_return Close();
    const UILoading::Scope loading;
    title->text(group ? group->GetName() : "");
    showTimes();
    // Has to come before missingPass and the filling of the tables, which both read tasks.
    tasks = group ? TaskData::GetInstance()->GetTaskDataInfosByGroup(group->id) : List<Info>(kEmpty);
    prevCompleteList = waitingOf(tasks);
    receivedAllButton->SetStateCustom(!prevCompleteList.empty());
    taskCounter = 0;
    const auto pass = missingPass();
    purchaseButton->object().active(pass != nullptr);
    if (pass) price->text(ProductPurchase::priceOf(*pass));

    List<Info> lists[4] = {kEmpty, kEmpty, kEmpty, kEmpty};  // free, its twins, paid, its twins
    for (const Info& task : tasks) {
        // Points at the first list of the track, and the next one holds its twins: a paid twin
        // lands in lists[2 + 1].
        const List<Info>* const track = lists + (task->qualification > 0 ? 2 : 0);
        const bool isTwin = track->any([&](const Info& other) { return isSameStep(task, other); });
        track[isTwin ? 1 : 0].add(task);
    }
    paidTitle->active(!lists[2].empty());
    // If just one track has twins, they get no table, but stepOf still finds them in tasks and
    // their rewards come with those of the first.
    const bool hasTwins = !lists[1].empty() && !lists[3].empty();
    free_2->object().active(hasTwins);
    paid_2->object().active(hasTwins);
    co_await fill(free_1, lists[0]);
    co_await fill(paid_1, lists[2]);
    if (hasTwins) {
        co_await fill(free_2, lists[1]);
        co_await fill(paid_2, lists[3]);
    }
    co_await Wait::frame();  // until the tables have their height
    // A redraw of the same group keeps the scroll position.
    if (std::exchange(shown_, group) != group) scrollView->resetPosition();
    // TaskSetup counts the visible rows, so this is known after the tables are filled.
    emptyHint->active(taskCounter == 0);
}

// Table and list are passed by value because the routine lives on across its waits.
Routine UITaskGroup::fill(Slot<BaseUITable> table, List<Info> list) {
    if (!table) co_return;
    table->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await table->ShowListWitchInfo(
        list, [this](int, const Info& info, BaseUITableObject& row, bool& isShown) { TaskSetup(info, row, isShown); });
}

void UITaskGroup::TaskSetup(const Info& info, BaseUITableObject& object, bool& isShown) {
    UITask* const row = object.object().get<UITask>();
    if (!row) return;
    // Taken from all missions of the group, so the row also covers a twin that stands in another
    // table.
    row->step = stepOf(info, tasks);
    row->receiveCB = On(this, [this, info, step = row->step](int) {
        // A locked mission leads to the purchase as long as its pass can be bought.
        if (!info->IsQualified() && missingPass()) return Purchase();
        receive(info->IsQualified() ? waitingOf(step) : List<int>{info->id});  // the server knows why not
    });
    isShown = row->Initialize(info, SortOrder::NONE);
    if (isShown) taskCounter++;
}

void UITaskGroup::showTimes() const {
    using Rest = TimePeriod::RestTimeType;
    // Without a group both stay at NO_LIMIT, which hides both labels and keeps the last line from
    // reaching group.
    Rest type = Rest::NO_LIMIT, ofView = Rest::NO_LIMIT;
    if (group) {
        timeLabel->text(Caption::Get("2_lobby_taskGroup_timeHint", group->time()->GetTC_RestTime(type)));
        viewTimeLabel->text(Caption::Get("ui_passed_title", group->viewTime()->GetTC_RestTime(ofView)));
    }
    timeLabel->object().active(type != Rest::NO_LIMIT);
    viewTimeLabel->object().active(ofView != Rest::NO_LIMIT && UITask::IsViewTimeNear(*group->viewTime()));
}

// --- Rewards

void UITaskGroup::receive(const List<int>& ids) {
    if (ids.empty()) return;
    UITaskPanel::ReceiveTaskGift(
        *this, [ids](auto reply) { return ServerAPI::ReceiveTaskGift(ids, reply); }, [this] { Refill(); });
}

Shared<CashierData::Product> UITaskGroup::missingPass() const {
    const auto pass = group ? CashierData::GetInstance()->GetProduct(group->cashierID) : nullptr;
    // The pass counts as missing while it can be bought and at least one mission of the group is
    // still locked.
    const bool isMissing = pass && pass->CanBuy() && tasks.any([](const Info& task) { return !task->IsQualified(); });
    return isMissing ? pass : nullptr;
}

void UITaskGroup::Purchase() {
    // Needs a group. The row callback gets here after missingPass found a product, and the button
    // is shown under the same condition.
    CommandManager::Execute(CommandData(CommandType::CASHIER_BUTTON, group->cashierID, -1));
}
