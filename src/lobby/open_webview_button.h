#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "lobby/command_data.h"
#include "startup/web_view_page.h"
#include "ui/marks/hint_ui.h"

// Leads to a web page or to a place in the lobby.
class OpenWebviewButton : public Component {
    COMPONENT(OpenWebviewButton, Component)
public:
    SLOT(WebViewPage, webView);  // left out, the lobby's
    SLOT(UISprite, iconSprite);
    SLOT(UILabel, displayLabel);
    SLOT(UILabel, displayMsg);  // what it is about, and
    SLOT(UILabel, restTime);    // until when; from whoever sets it up
    SLOT(HintUISetByKey, hint);
    FIELD(Text, url);  // an address, one for each language, a command, or "#" and the configuration key of one of them
    FIELD(Text, titleKey) = "";
    Shared<CommandData> command;  // where it leads without an address
    OPERATION(OnClk)

    void Setup(Shared<CommandData> newCommand);
    void OnClk();

protected:
    void onEnabled() override;
};
