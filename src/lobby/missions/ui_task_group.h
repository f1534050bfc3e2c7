#pragma once
#include "engine/toolkit/ui_scroll_view.h"
#include "lobby/command_manager.h"
#include "lobby/missions/ui_task.h"
#include "masterdata/task_group_data.h"
#include "shop/cashier_data.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/ui_view_flow.h"

// Missions that belong together for a time, in two tracks: what everybody gets, and what a pass adds. A step of a track
// may have a twin, a second reward for the same deed; both are collected together.
class UITaskGroup : public UIViewFlow, public CommandTarget {
    COMPONENT(UITaskGroup, UIViewFlow)
public:
    SLOT(UITab, uitab_category);
    SLOT(UITab, uitab_list);
    SLOT(UILabel, title);
    SLOT(UIButton, purchaseButton);  // sells the pass
    SLOT(UILabel, price);            // on it
    SLOT(UIButton, receivedAllButton);
    SLOT(UILabel, timeLabel);
    SLOT(UILabel, viewTimeLabel);
    SLOT(UIScrollView, scrollView);
    SLOT(BaseUITable, free_1);
    SLOT(BaseUITable, free_2);
    SLOT(BaseUITable, paid_1);
    SLOT(BaseUITable, paid_2);
    SLOT(Object, paidTitle);  // over the track of the pass
    SLOT(Object, emptyHint);
    OPERATION(ReceiveAllTask)
    OPERATION(Purchase)

    int taskGroupID = -1;  // the one group that is shown; -1: the player chooses by tabs
    void Preset(const CommandData& command) override { taskGroupID = command.param1 >= 1 ? command.param1 : -1; }
    void Close() override { taskGroupID = -1, UIViewFlow::Close(); }
    void ReceiveAllTask() { receive(prevCompleteList); }
    void Purchase();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    using Info = Shared<TaskData::Information>;
    using Group = Shared<TaskGroupData::Information>;

    void InitializeUI();
    void SetupTabTaskList();
    void Refill();
    void showNews();
    Routine OpenLocks();
    Routine ShowTaskList();
    Routine fill(Slot<BaseUITable> table, List<Info> tasks);
    void TaskSetup(const Info& info, BaseUITableObject& row, bool& isShown);
    void showTimes() const;
    Group shownGroup() const;
    Shared<CashierData::Product> missingPass() const;
    void receive(const List<int>& ids);

    Group group, shown_;         // the second stands there already
    List<Info> tasks;            // of this group
    List<int> prevCompleteList;  // what "collect all" collects
    int taskCounter = 0;
    Task filling, opening;
};
