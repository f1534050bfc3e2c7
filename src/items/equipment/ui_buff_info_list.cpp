/*
 * Fills a table with one row for each buff it is given, or opens a dialog of its own and fills
 * that the same way. The rows are made in a task, which keeps its own capture of the list.
 */
#include "items/equipment/ui_buff_info_list.h"

#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "lobby/lobby_mode.h"
#include "ui/lists/base_ui_table.h"
#include "ui/marks/battle_buff.h"

DEFINE_COMPONENT(UIBuffInfoList)

void UIBuffInfoList::Setup(const List<Shared<BuffData::Information>>& infos) {
    if (!uitable) return;
    CoRoutineHub::GetInstance()->startTask(uitable->ShowList(infos, [infos](int i, BaseUITableObject& row, bool&) {
        componentOf<BattleBuff>(row.object()).Setup(infos[size_t(i)], nullptr);
    }));
}

void UIBuffInfoList::OpenList(const List<Shared<BuffData::Information>>& infos) {
    if (const auto page = LobbyMode::OpenUIByConfig<UIBuffInfoList>("ui_buffList", true, false)) page->Setup(infos);
}
