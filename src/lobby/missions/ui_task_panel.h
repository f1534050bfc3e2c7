#pragma once
#include "engine/tween/tweener.h"
#include "lobby/command_manager.h"
#include "lobby/missions/ui_task.h"
#include "net/server_request.h"
#include "ui/counters/ui_reciprocal.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/ui_view_flow.h"

// The player's missions by tabs. Without tabs it shows one kind, such as the missions of a card's library page.
class UITaskPanel : public UIViewFlow, public CommandTarget {
    COMPONENT(UITaskPanel, UIViewFlow)
public:
    SLOTS(Tweener, startAnimate);
    SLOT(BaseScrollView, scrollView);
    SLOT(UITab, uiTab);
    SLOT(UIButton, reciveAllBtn);
    SLOT(Object, receiveHistoryBtn);
    SLOT(UILabel, waitingLabel);  // how many rewards there are to collect
    SLOT(Object, speech);         // holds it; nobody speaks before the reply
    SLOT(UIReciprocal, dailyTask_reciprocal);
    SLOT(UIReciprocal, weeklyTask_reciprocal);
    SLOT(Object, historyUI);
    SLOT(BaseScrollView, historyScrollView);
    SLOT(Object, speedAccessUI);
    SLOT(BaseScrollView, speedAccessScrollView);
    OPERATION(ReceiveAllTask)
    OPERATION(ReceiveHistory)
    OPERATION(CloseHistory)
    OPERATION(CloseSpeedAccess)

    void PresetSelect(TaskType tab, int taskID) { selectTab = tab, selectTaskID = taskID; }
    void SetupLibrary(int cardID);
    int libraryCard() const { return cardID; }
    void Preset(const CommandData& command) override { PresetSelect(TaskType(command.param1), command.param2); }

    void ReceiveTaskCB(int taskID);
    void RetrieveTaskCB(int taskID, int countLogIndex);
    void ReceiveAllTask();
    void ReceiveHistory();  // what lies over the missions is in ui_task_panel_lists.cpp
    void CloseHistory() { historyUI->active(false); }
    void ShowSpeedAccess(const List<int>& areaIDs, const List<int>& questIDs);
    void CloseSpeedAccess() { speedAccessUI->active(false); }
    void Close() override;

    // Sends ReceiveTaskGift or RetrieveTaskGift for a page, which closes if it cannot go on, and shows what came.
    using Call = std::function<bool(const ServerAPI::callback_sro&)>;
    static void ReceiveTaskGift(UIViewFlow& page, Call call, Callback<> successCB);

protected:
    void onCreated() override;
    void onEnabled() override;
    virtual Routine ShowList();
    void ResetAnimate();
    void Refill();

    struct Row {
        Shared<TaskData::Information> task;
        int countLogIndex = -1;  // of a missed day
    };
    using Rows = List<Row>;
    virtual Rows rowsOf(TaskType type) const;

private:
    void fetch();
    TaskType shownType() const;
    void leaveEmptyTab();
    void SetReciprocal();

    List<int> prevCompleteList;  // what "collect all" collects
    TaskType selectTab = TaskType::None;
    int selectTaskID = -1, cardID = -1;
    bool isOpening = false;  // and still waits for the missions
    Task filling;
};
