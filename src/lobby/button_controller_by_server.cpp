/*
 * Applies the server's record for this button's key to its visibility and picture, and shows the
 * record's texts in a popup on request. ClientData changes run onEnabled again, so a new record
 * takes effect while the button exists.
 */
#include "lobby/button_controller_by_server.h"

#include "core/language_loader.h"
#include "lobby/button_controller_data_by_server.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(ButtonControllerByServer)

void ButtonControllerByServer::onCreated() {
    ClientData::whenChanged(*this, [this] { onEnabled(); });
}

void ButtonControllerByServer::onEnabled() {
    const auto record = ClientData::instance->GetButtonControllerData(key);
    showAsIn(record);
    // Must follow showAsIn, as the picture copies the button's resulting state.
    picture->object().active(object().active());
    if (!picture || !object().active()) return;
    picture->bundleName = record->pictrue_bundleName;
    // Both names are set before LoadLocalizer2D is called.
    picture->assetName = record->pictrue_assetName;
    picture->LoadLocalizer2D();
}

void ButtonControllerByServer::ShowMessageBox() {
    const auto record = ClientData::instance->GetButtonControllerData(key);
    // Without a record there is nothing to explain, so no popup opens.
    if (!record) return;
    const LanguageLoader& language = *LanguageLoader::GetInstance();
    UIPopUp_::Open(language.GetCaption(record->popup_title), language.GetCaption(record->popup_message), nullptr);
}
