/*
 * Collects messages in a label on the screen and opens the view with each one. The static
 * functions pass calls on to loggerUI and do nothing without it.
 */
#include "core/log_system.h"

DEFINE_COMPONENT(LogSystem)

Ref<LogSystem> LogSystem::loggerUI;

void LogSystem::LogMsg(const std::string& msg) {
    if (!logLabel) return;
    const bool isOneLine = msg.find('\n') == msg.npos;
    // A one-line message follows after a space.
    logLabel->text(logLabel->text() + (isOneLine ? " " : "") + msg);
    OpenUI();
}

void LogSystem::OpenUI() {
    object().active(true);
    uiRoot->active(true);
}

void LogSystem::Msg(const std::string& msg) {
    if (loggerUI) loggerUI->LogMsg(msg);
}
void LogSystem::Open() {
    if (loggerUI) loggerUI->OpenUI();
}
void LogSystem::Close() {
    if (loggerUI) loggerUI->CloseUI();
}
void LogSystem::Clear() {
    if (loggerUI) loggerUI->ClearMsg();
}
