#pragma once
#include "lobby/missions/ui_task_panel.h"
#include "ui/controls/ui_toggle.h"
#include "ui/pages/ui_view_flow.h"

// The library: a tab for each catalogue.
class UIOpenLibraryPanel : public UIViewFlow {
    COMPONENT(UIOpenLibraryPanel, UIViewFlow)
public:
    SLOTS(UIToggle, uiToggle);
    SLOTS(Object, uiList);           // the catalogues, in the same order
    SLOT(UITaskPanel, uiTaskPanel);  // the one of achievements
    OPERATION(ClickToggleCB)

    void ClickToggleCB();
};
