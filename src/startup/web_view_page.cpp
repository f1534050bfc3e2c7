/*
 * Opens an address in the embedded frame or in the system browser. OpenWebview sets the title and
 * hands the address on for processing; the result comes to ProcessCallback, which chooses by the
 * openbrowser parameter.
 */
#include "startup/web_view_page.h"

#include "core/caption.h"
#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/device/system_browser.h"

DEFINE_COMPONENT(WebViewPage)

void WebViewPage::OpenWebview(std::string_view titleText, std::string_view url, WCallback closeCallback) {
    if (url.empty()) logWarning("URL is empty.");
    title->text(Text(titleText.empty() ? Caption::Get("x_webview_title") : std::string(titleText)));
    // Stored before the address is processed, because ProcessCallback may call it.
    close = closeCallback;
    MiscUtilities::ProcessingURL(url, On(this, [this](const std::string& page, const Map<Text, Text>& parameters) {
                                     ProcessCallback(page, parameters);
                                 }));
}

void WebViewPage::ProcessCallback(const std::string& url, const Map<Text, Text>& parameters) {
    if (parameters.get("openbrowser") != "true") return webView->ShowURL(url);
    close();
    SystemBrowser::open(url);
}

void WebViewPage::CloseWebview() {
    webView->SetVisibility(false);
    close();
}
