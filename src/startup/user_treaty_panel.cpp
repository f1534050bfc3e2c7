/*
 * Shows the terms of use in a web view and passes on the player's answer. Open keeps both
 * callbacks, activates the panel and loads the page. Enabling clears the check mark, so consent
 * has to be given anew.
 */
#include "startup/user_treaty_panel.h"

#include "core/caption.h"
#include "masterdata/config_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(UserTreatyPanel)

void UserTreatyPanel::onEnabled() {
    object().scale(localScale);
    Checked->object().active(false);
}

void UserTreatyPanel::Open(Answer confirm, Answer cancel) {
    Confirm = confirm;
    Cancel = cancel;
    object().active(true);
    OnWebLink();
}

void UserTreatyPanel::Close() {
    webViewPage->CloseWebview();
    object().active(false);
}

void UserTreatyPanel::OnWebLink() {
    webViewPage->OpenWebview(Caption::Get("2_lobby_system_UserTreaty"),
                             ConfigStringData::GetInstance()->GetConfig("0_title_userTreatyURL@"));
}

void UserTreatyPanel::OnOkCallback() {
    if (AgreeTreaty()) {
        // The callback runs while the panel is still active; Close follows it, as it does for a
        // refusal.
        Confirm(object());
        return Close();
    }
    webViewPage->CloseWebview();  // one that could not be read is fetched again afterwards
    UIPopUp_::Open(Caption::Get("0_title_ui_userTreaty"), Caption::Get("0_title_userTreatyURL_warning"),
                   On(this, [this] { OnWebLink(); }));
}

void UserTreatyPanel::OnNoCallback() {
    Cancel(object());
    Close();
}
