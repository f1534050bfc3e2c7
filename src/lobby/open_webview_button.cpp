/*
 * Sends a tap to the web view or to CommandManager, depending on what url holds, and falls back to
 * the command given through Setup. A button with neither, or without a web view, hides itself when
 * enabled.
 */
#include "lobby/open_webview_button.h"

#include "core/caption.h"
#include "core/misc_utilities.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/serial_data_info.h"

DEFINE_COMPONENT(OpenWebviewButton)

void OpenWebviewButton::onEnabled() {
    if (!webView && LobbyMode::instance) webView = LobbyMode::instance->webView;
    if (!webView || (url.empty() && !command)) return object().active(false);
    // With an address alone, icon and label stay as they are.
    if (!command) return;
    SerialDataInfo::GetSprite(iconSprite, command->atlasName, command->iconName);
    displayLabel->text(command->displayContent);
}

void OpenWebviewButton::Setup(Shared<CommandData> newCommand) {
    command = std::move(newCommand);
    // Showing it fills it. What is there already stays: a finger may be on it.
    isOn() ? onEnabled() : object().active(true);
}

void OpenWebviewButton::OnClk() {
    // The key serves twice, for the address and for the title. Since url is overwritten, later
    // taps use the address found here.
    if (url.starts_with('#')) {
        titleKey = url.substr(1);
        url = ConfigStringData::GetInstance()->GetConfig(titleKey);
    }
    if (std::string link; MiscUtilities::IsWebviewURL(url, link)) {
        if (titleKey.empty()) titleKey = "x_webview_title";
        webView->OpenWebview(Caption::Get(titleKey), link);
    } else if (!url.empty()) {
        CommandManager::Execute(url);
    } else if (command) {
        CommandManager::Execute(*command);
    }
}
