/*
 * Fills a task list from one pass, or from a fixed list of task ids when no pass is set, and
 * dresses the page for that pass. Enabling looks for tasks first and closes the page when there
 * are none. Otherwise it presets the selection, shows the pass and only then lets the base class
 * go on. qualifyID steers both the rows and the pass shown.
 */
#include "quests/campaigns/ui_task_panel_campaign.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "core/time_period.h"
#include "masterdata/qualification_data.h"
#include "net/client_data.h"
#include "net/item.h"

DEFINE_COMPONENT(UITaskPanel_campaign)

void UITaskPanel_campaign::onEnabled() {
    if (rowsOf(TaskType::Limit).empty()) return Close();
    PresetSelect(TaskType::Limit, -1);
    showPass();
    UITaskPanel::onEnabled();
}

UITaskPanel::Rows UITaskPanel_campaign::rowsOf(TaskType) const {
    const TaskData& table = *TaskData::GetInstance();
    Rows rows = kEmpty;
    for (const auto& task :
         qualifyID > 0 ? table.GetTaskDataInfosByQualify(qualifyID) : table.GetTaskDataInfos(taskIDs))
        rows.add({task});
    return rows;
}

void UITaskPanel_campaign::showPass() {
    const auto pass = QualificationData::GetInstance()->GetDataInfo(qualifyID);
    if (!pass) return;
    title->text(pass->GetName());
    // Null when the player does not hold this pass. The end time is then hidden, as it is for a
    // held pass without an end.
    const auto own = ClientData::instance->myQualifies.find([&](const auto& held) { return held->id == qualifyID; });
    const bool hasEnd = own && !own->IsNoEndTime();
    vipEndTime->object().active(hasEnd);
    vipEndTime->text(hasEnd ? own->GetTime()->GetTC_Until("2_activity_ui_qualify_endtime", 1) : "");
    // The page can be enabled again with another pass, so the panel of the one before goes first;
    // otherwise the two would lie on top of each other.
    if (extraPanel) extraPanel->destroy();
    std::string bundle, asset;
    FileManager::AnalysisPath(pass->command_strParam3, bundle, asset);
    extraPanel = extraPanelRoot && !asset.empty() ? FileManager::OpenUI(bundle, asset, extraPanelRoot, true) : nullptr;
}
