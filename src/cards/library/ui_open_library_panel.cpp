#include "cards/library/ui_open_library_panel.h"

#include "lobby/command_manager.h"
#include "masterdata/task_data.h"

DEFINE_COMPONENT(UIOpenLibraryPanel)

void UIOpenLibraryPanel::ClickToggleCB() {
    for (size_t i = 0; i < uiList.size() && i < uiToggle.size(); i++) uiList[i]->active(uiToggle[i]->value());
}

void UIOpenLibraryPanel::ClickTask() {
    CommandManager::Execute(CommandData(CommandType::TASK, int(TaskType::Achievement), -1));
}
