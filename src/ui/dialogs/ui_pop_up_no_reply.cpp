/*
 * Shows a short notice in the dialog that DialogPage finds or makes, and does nothing when there
 * is none.
 */
#include "ui/dialogs/ui_pop_up_no_reply.h"

#include "ui/dialogs/dialog_page.h"

DEFINE_COMPONENT(UIPopUpNoReply)

Map<Text, Ref<UIPopUpNoReply>> UIPopUpNoReply::ins;

Ref<UIPopUpNoReply> UIPopUpNoReply::InitUIPopUp(Ref<Object> root, std::string_view uiBundle, std::string_view uiAsset) {
    return DialogPage("2_lobby_popupNoReply", uiBundle, uiAsset).findOrMake(ins, root);
}

void UIPopUpNoReply::Quick(std::string_view msg) {
    if (const auto notice = InitUIPopUp()) notice->QuickMsg(msg);
}

void UIPopUpNoReply::QuickMsg(std::string_view msg) {
    Msg("", msg, true);
    // The animation may still be running for the last notice, so it is stopped before it is played
    // for this one.
    animate->stop();
    animate->play();
}
