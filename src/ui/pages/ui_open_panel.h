#pragma once
#include "engine/base/map.h"
#include "engine/toolkit/toggle.h"
#include "lobby/command_manager.h"
#include "ui/pages/ui_view_flow.h"

// A page with a row of toggles. Each carries an OpenLobbyUIButton and shows its page; only one of them is open.
class UIOpenPanel : public UIViewFlow, public CommandTarget {
    COMPONENT(UIOpenPanel, UIViewFlow)
public:
    enum class TOGGLE_GROUP { UI_ROOT = 10, UI_Library = 11 };
    FIELD(TOGGLE_GROUP, group) = TOGGLE_GROUP::UI_ROOT;
    SLOTS(Toggle, uiToggle);

    void ClickToggleCB(Ref<Toggle> toggle);
    int GetActiveToggleIndex() const;
    void Preset(const CommandData& command) override;
    void Close() override;

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void ClosePages();
    Map<Text, Ref<Object>> uiList;  // the pages that were opened, by bundle and name
    bool isFirstTime = true;
};
