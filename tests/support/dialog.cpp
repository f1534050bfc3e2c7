/*
 * Builds a pop-up with nothing but a message and makes it the shared one; addDialog() must come
 * before the other two.
 */
#include "tests/support/dialog.h"

#include "ui/dialogs/ui_pop_up.h"

void addDialog() {
    UIPopUp_& dialog = Object::make("dialog").add<UIPopUp_>();
    dialog.Message = &Object::make("message", dialog.object()).add<UILabelEmoji>();
    UIPopUp_::ins = dialog;
}
std::string dialogMessage() { return UIPopUp_::ins->Message->text(); }
void confirmDialog() { UIPopUp_::ins->OK(); }
