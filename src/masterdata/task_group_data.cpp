/*
 * Loads the task groups and finds them by id, by a list of ids, or by what is on show now. Only
 * the last looks at the clock and at the invisible flag.
 */
#include "masterdata/task_group_data.h"

#include "core/time_period.h"
#include "net/server_clock.h"

DEFINE_RECORD(TaskGroupData::Information)

TaskGroupData* TaskGroupData::GetInstance() { return instanceOf<TaskGroupData>(); }
void TaskGroupData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<TaskGroupData::Information> TaskGroupData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing TaskGroupData Information: ", id);
}

List<Shared<TaskGroupData::Information>> TaskGroupData::GetDataInfos(const List<int>& ids) const {
    return byId.among(ids);
}

List<Shared<TaskGroupData::Information>> TaskGroupData::GetDataInfos_active() const {
    return rows.where([now = ServerClock::serverTime()](const Information& group) {
        // The flag is tested first, so a hidden group never builds its period here.
        return !group.invisible && group.viewTime()->IsInTime(now, false);
    });
}

Shared<TimePeriod> TaskGroupData::Information::viewTime() const {
    // Kept after the first call; later changes of the date columns do not reach it.
    if (!_viewTime)
        _viewTime =
            New<TimePeriod>(dateBegin, viewDateEnd.empty() ? dateEnd : viewDateEnd, weekdays, hourBegin, hourEnd, 0);
    return _viewTime;
}
