#pragma once
#include "lobby/missions/ui_task_panel.h"

// The missions of one pass, or those that the template names.
class UITaskPanel_campaign : public UITaskPanel {
    COMPONENT(UITaskPanel_campaign, UITaskPanel)
public:
    SLOT(UILabel, title);
    SLOT(UILabel, vipEndTime);     // of the player's pass
    SLOT(Object, extraPanelRoot);  // for what the pass itself brings to the page
    FIELD(int, qualifyID) = -1;    // below 1: taskIDs are shown
    FIELD(List<int>, taskIDs) = kEmpty;

    void Preset(const CommandData& command) override { qualifyID = command.param1; }

protected:
    void onEnabled() override;
    Rows rowsOf(TaskType type) const override;

private:
    void showPass();
    Ref<Object> extraPanel;
};
