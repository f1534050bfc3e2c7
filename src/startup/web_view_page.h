#pragma once
#include "engine/scene/handlers.h"
#include "startup/web_view_frame.h"

// A panel that shows one web page under a title.
class WebViewPage : public Component {
    COMPONENT(WebViewPage, Component)

public:
    using WCallback = Callback<>;

    SLOT(WebViewFrame, webView);
    SLOT(UILabel, title);
    WCallback close;  // runs when the page closes, or opens in the system browser instead

    OPERATION(CloseWebview)
    // An address with openbrowser=true goes to the system browser.
    void OpenWebview(std::string_view titleText, std::string_view url, WCallback closeCallback = nullptr);
    void CloseWebview();

private:
    void ProcessCallback(const std::string& url, const Map<Text, Text>& parameters);
};
