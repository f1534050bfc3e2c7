#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"

// A panel that shows log lines on the screen. The static calls reach the registered one.
class LogSystem : public Component {
    COMPONENT(LogSystem, Component)
public:
    SLOT(Object, uiRoot);
    SLOT(UILabel, logLabel);
    static Ref<LogSystem> loggerUI;

    void LogMsg(const std::string& msg);
    void OpenUI();
    void CloseUI() { uiRoot->active(false); }
    void ClearMsg() { logLabel->text(""); }

    static void Msg(const std::string& msg);
    static void Open();
    static void Close();
    static void Clear();
};
