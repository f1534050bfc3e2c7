/*
 * Holds the tasks and answers which of them fit a type, pass, group or card, and whether the
 * player may take the reward. SetDataInfo loads the rows and then completes each by Initialize.
 * The lookups by type, ids, pass and group go through shownNow, which asks each task's viewTime.
 * The checks on a single task compare it with the progress and passes in ClientData.
 */
#include "masterdata/task_data.h"

#include "core/time_period.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_clock.h"
#include "net/task_progress.h"

using Information = TaskData::Information;
using Tasks = List<Shared<Information>>;

DEFINE_RECORD(TaskData::Information)

void Information::numberedKeys(NumberedKeys& keys) {
    // Each prefix fills one member of the six slots, with the slot's number at its end:
    // "gift_id_2" is the id of gifts[1].
    keys.add(&Information::gifts, "gift_id_", &GiftSlot::id);
    keys.add(&Information::gifts, "gift_rare_", &GiftSlot::rare);
    keys.add(&Information::gifts, "gift_limit_", &GiftSlot::limit);
    keys.add(&Information::gifts, "gift_buildID_", &GiftSlot::buildID);
    keys.add(&Information::gifts, "gift_buildID_suffix_", &GiftSlot::buildID_suffix);
    keys.add(&Information::gifts, "gift_amount_", &GiftSlot::amount);
}

TaskData* TaskData::GetInstance() { return instanceOf<TaskData>(); }

void TaskData::SetDataInfo(const std::string& json) {
    rows.load(json);
    // Only after the load, since Initialize compares columns that must all have been read.
    for (const auto& task : rows.list()) task->Initialize();
}

Shared<Information> TaskData::GetTaskDataInfo(int id) const { return byId.findOrWarn("Missing Task Infomation: ", id); }

static Tasks shownNow(Tasks tasks) {
    // Read once, so that all tasks of a list are judged by the same moment.
    const DateTime now = ServerClock::serverTime();
    tasks.removeIf([&](const auto& task) { return !task->viewTime()->IsInTime(now, true); });
    return tasks;
}

Tasks TaskData::GetTaskDataInfos(TaskType searchType) const { return shownNow(byType.all(searchType)); }
Tasks TaskData::GetTaskDataInfos(const List<int>& ids) const { return shownNow(byId.among(ids)); }
Tasks TaskData::GetTaskDataInfosByQualify(int qualifyID) const { return shownNow(byQualification.all(qualifyID)); }
Tasks TaskData::GetTaskDataInfosByGroup(int groupID) const { return shownNow(byGroup.all(groupID)); }

Tasks TaskData::GetLibraryTaskDataInfos(int cardID) const {
    auto tasks = byType.all(TaskType::Library);
    tasks.removeIf([&](const auto& task) { return task->cardID != cardID; });
    return shownNow(tasks);
}

Tasks TaskData::GetTaskDataInfoByCard(std::string_view condition, int cardID, int limit) const {
    const Tasks tasks = byType.all(TaskType::Card);
    tasks.removeIf([&](const auto& task) {
        return task->condition != condition || task->param1 != cardID || task->param5 != limit;
    });
    return tasks;
}

namespace {
struct TypeName {
    TaskType type;
    const char* name;
};
constexpr TypeName typeNames[] = {
    {TaskType::Daily, "daily"}, {TaskType::Weekly, "weekly"},           {TaskType::NoLimit, "noLimit"},
    {TaskType::Limit, "limit"}, {TaskType::Achievement, "achievement"}, {TaskType::Library, "library"},
    {TaskType::Card, "card"},   {TaskType::Retrieve, "retrieve"}};
}  // namespace

TaskType Information::GetType(std::string_view typeName) {
    for (const TypeName& t : typeNames)
        if (t.name == typeName) return t.type;
    // A name that is not in the table, an empty one or one in other letter case counts as daily.
    return TaskType::Daily;
}

// Captions are named by it, and those of card tasks by "daily".
std::string Information::GetType(TaskType kind) {
    // None has no entry and so gives "daily" as well. Card tasks are therefore not turned back
    // into "card" by this, though the other GetType reads that name.
    for (const TypeName& t : typeNames)
        if (t.type == kind && kind != TaskType::Card) return t.name;
    return "daily";
}

void Information::setType(Text value) {
    // Must come before the move, which may leave value empty. Setting the name and the kind
    // together keeps them in step.
    taskType = GetType(value);
    _type = std::move(value);
}

void Information::Initialize() {
    GiftSlot& first = gifts[0];
    // Without an id or an amount the first slot is replaced as a whole, not column by column:
    // gift_id_1 = 5 with gift_amount_1 = 0 loses the 5 and takes gift_id and the rest.
    if (first.id == 0 || first.amount == 0)
        first = {gift_id, gift_rare, gift_limit, gift_buildID, gift_buildID_suffix, gift_amount};
}

Shared<TimePeriod> Information::viewTime() const {
    // Built at the first call and kept, so a change of the date columns after that has no effect
    // on it.
    if (!_viewTime)
        _viewTime =
            New<TimePeriod>(dateBegin, viewDateEnd.empty() ? dateEnd : viewDateEnd, weekdays, hourBegin, hourEnd, 0);
    return _viewTime;
}

// For these tasks param4 is the card type. The text builder leaves it out of the caption key and
// reads -1 as 0.
bool Information::NeedCheckCardType() const {
    return condition == "changestuff" || condition == "cardlimitbreak" || condition == "cardenhance" ||
           condition2 == "card";
}

bool Information::CanReceived(const Shared<TaskProgress>& progress, int countLogIndex) const {
    // The received flag blocks only the total. With a log index it is not looked at, so the caller
    // must know which entries were taken.
    if (!progress || (countLogIndex < 0 && progress->received)) return false;
    // Any negative index is passed on as -1. With an amount of 3, a count of 3 is enough.
    return progress->GetCount(countLogIndex < 0 ? -1 : countLogIndex) >= amount;
}

bool Information::IsPreTaskDone() const {
    if (preTask <= 0) return true;
    // Judged by the count, not by whether the reward was taken. No progress, or a task that is not
    // in the table, means not done; the table is asked only when there is progress, which spares a
    // warning.
    const auto progress = ClientData::instance->GetTaskProgress(preTask);
    const auto task = progress ? TaskData::GetInstance()->GetTaskDataInfo(preTask) : nullptr;
    return task && progress->GetCount(-1) >= task->amount;
}

bool Information::IsQualified() const {
    // 0 or less asks for no pass. Otherwise the id alone is not enough: the pass must also say
    // HasQualify.
    return qualification <= 0 || ClientData::instance->myQualifies.any([this](const auto& pass) {
        return pass->id == qualification && pass->HasQualify();
    });
}
