#pragma once
#include "lobby/command_manager.h"
#include "ui/pages/ui_view_flow.h"

// The way to the ferry: shows how it comes while its scene loads, and stays open below that.
class BridgeUI_GachaMode : public UIViewFlow, public CommandTarget {
    COMPONENT(BridgeUI_GachaMode, UIViewFlow)
public:
    SLOT(Object, voyage);

    static void CloseCurrent();

    void Preset(const CommandData& command) override;
    void FirstSetting(bool activeWhenFinished) override;
    Routine PrepareState() override;
    bool CheckAllFinished() override { return UIViewFlow::CheckAllFinished() && flag_callAPIFinished; }
    void Close() override;

private:
    void GetGachaList();

    bool flag_callAPIFinished = false;
};
