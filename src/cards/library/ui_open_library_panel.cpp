/*
 * Selects the achievements in the task panel, then shows each catalogue whose toggle is on.
 */
#include "cards/library/ui_open_library_panel.h"

DEFINE_COMPONENT(UIOpenLibraryPanel)

void UIOpenLibraryPanel::ClickToggleCB() {
    uiTaskPanel->PresetSelect(TaskType::Achievement, -1);
    for (size_t i = 0; i < uiList.size() && i < uiToggle.size(); i++) uiList[i]->active(uiToggle[i]->value());
}
