/*
 * Opens a pop-up or a web address from values set in the page. A leading '#' means literal text in
 * a pop-up, but a key of the config table in an address.
 */
#include "ui/controls/quick_pop_up_msg.h"

#include "core/caption.h"
#include "engine/device/system_browser.h"
#include "masterdata/config_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(QuickPopUpMsg)
DEFINE_COMPONENT(AppOpenURLButton)

void QuickPopUpMsg::TriggerPopUpMsg() {
    const auto textOf = [](const Text& key) {
        return key.starts_with('#') ? key.substr(1) : key.empty() ? "" : Caption::Get(key);
    };
    // The handlers are captured by reference and run after this method has returned, so pass only
    // members.
    const auto answer = [this](const Handlers& action) { return On(this, [&action] { action.run(); }); };
    if (useNoCallback)
        UIPopUp_::Open(textOf(titleKey), textOf(msgKey), answer(yseCallback), answer(noCallback), yesKey, noKey);
    else
        UIPopUp_::Open(textOf(titleKey), textOf(msgKey), answer(yseCallback), yesKey);
}

void AppOpenURLButton::OnClk() {
    const Text address = url.starts_with('#') ? ConfigStringData::GetInstance()->GetConfig(url.substr(1)) : url;
    // A key that yields an empty address opens nothing.
    if (!address.empty()) SystemBrowser::open(address);
}
