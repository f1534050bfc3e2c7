#include "tests/support/dialog.h"

#include "engine/scene/object.h"
#include "ui/ui_pop_up.h"

void addDialog() { UIPopUp_::ins = &Object::make("dialog").add<UIPopUp_>(); }
std::string dialogMessage() { return UIPopUp_::ins->messageText; }
void confirmDialog() { UIPopUp_::ins->OK(); }
