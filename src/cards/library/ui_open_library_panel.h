#pragma once
#include "ui/controls/ui_toggle.h"
#include "ui/pages/ui_view_flow.h"

// The library: a tab for each catalogue.
class UIOpenLibraryPanel : public UIViewFlow {
    COMPONENT(UIOpenLibraryPanel, UIViewFlow)
public:
    SLOTS(UIToggle, uiToggle);
    SLOTS(Object, uiList);  // the catalogues, in the same order
    OPERATION(ClickToggleCB)
    OPERATION(ClickTask)

    void ClickToggleCB();
    void ClickTask();  // achievements lie with the missions
};
