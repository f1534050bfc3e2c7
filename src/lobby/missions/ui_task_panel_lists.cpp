// What lies over the missions: those that were received once for all, and the quests where one can be done.
#include "core/caption.h"
#include "items/speed_access_card.h"
#include "lobby/lobby_mode.h"
#include "lobby/missions/ui_task_panel.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/task_progress.h"

// Shows the received missions that ShowList leaves out of the tab without limit. The list is
// filtered anew from the known progress at each opening, with no request.
void UITaskPanel::ReceiveHistory() {
    auto received = TaskData::GetInstance()->GetTaskDataInfos(TaskType::NoLimit);
    received.removeIf([](const auto& task) {
        const auto progress = ClientData::instance->GetTaskProgress(task->id);
        return !progress || !progress->received;
    });
    historyUI->active(true);
    historyScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    // This routine is not kept in filling, so a Refill of the missions below does not stop it.
    startTask(historyScrollView->ShowList<UITask>(
        received,
        On(this,
           [this](int, const Shared<TaskData::Information>& info, UITask& row, bool& isShown) {
               row.showReceived = true;
               row.receiveCB = On(this, [this](int id) { ReceiveTaskCB(id); });
               isShown = row.Initialize(info, SortOrder::DESCENDING);
           }),
        nullptr, 1));
}

namespace {

// Both ids must exist in the tables, as they are read here without a test; ShowSpeedAccess checks
// them first.
CommandData wayTo(int areaID, int questID) {
    using Category = BattleAreaData::Information::Category;
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    const ClientData& player = *ClientData::instance;
    CommandData way(CommandType::QUEST, areaID, questID);
    // The way stays an ordinary quest unless the player has information on a campaign or arena for
    // this area.
    if (area->category == Category::PVE_WB && player.GetCampaignInfoByArea(areaID)) way.type = CommandType::PVE;
    if ((area->category == Category::PVP_ARENA || area->category == Category::PVP_CASTLE) &&
        player.GetPVPInfoByArea(areaID))
        way.type = CommandType::PVP;
    way.strParam1 = area->GetName();
    // The quest id -1 stands for any battle of the area and has no map to take a name from.
    way.strParam2 = questID == -1 ? Caption::Get("2_lobby_task_battle_anybattle")
                                  : BattleMapData::GetInstance()->GetDataInfo(areaID, questID)->GetName();
    return way;
}

}  // namespace

void UITaskPanel::ShowSpeedAccess(const List<int>& areaIDs, const List<int>& questIDs) {
    List<CommandData> ways;
    // Each area is paired with each quest, and pairs without a map drop out. Areas 3 and 4 with
    // quests 7 and 8 give up to four ways; area 3 without quests gives the single way 3, -1.
    for (const int areaID : areaIDs)
        for (const int questID : questIDs.empty() ? List<int>{-1} : questIDs)
            if (BattleAreaData::GetInstance()->GetDataInfo(areaID) &&
                (questID == -1 || BattleMapData::GetInstance()->GetDataInfo(areaID, questID)))
                ways.add(wayTo(areaID, questID));
    // Without a way the window stays closed instead of opening empty.
    if (ways.empty() || !speedAccessUI) return;
    speedAccessUI->active(true);
    speedAccessScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(speedAccessScrollView->ShowList<SpeedAccessCard>(
        ways, [](int, const CommandData& way, SpeedAccessCard& row, bool&) {
            row.Setup(way, [](CommandData command) {
                // Closing comes first, as it would otherwise take the page that the command opens.
                // The command is a copy, so its text can be changed while the row keeps its own.
                LobbyMode::instance->CloseAllUI();
                // An arena's page is known by its kind; until now this was the area's name, to be read.
                if (command.type == CommandType::PVP)
                    command.strParam1 = ClientData::instance->GetPVPInfoByArea(command.param1)->type;
                CommandManager::Execute(command);
            });
        }));
}
