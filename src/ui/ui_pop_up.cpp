/*
 * Shows a message on the scene's dialog and calls back when it is confirmed.
 */
#include "ui/ui_pop_up.h"

#include "engine/scene/object.h"

DEFINE_COMPONENT(UIPopUp_)

Ref<UIPopUp_> UIPopUp_::ins;

void UIPopUp_::Open(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption) {
    if (ins)
        ins->Msg(caption, msg, ok, okCaption);
    else
        ok();
}

void UIPopUp_::Msg(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view) {
    captionText = caption;
    messageText = msg;
    callbackOk = ok;
    object().active(true);
}

void UIPopUp_::OK() {
    // Hidden before the callback runs; the other way round, a message that it opens would be
    // closed at once.
    object().active(false);
    const Callback<> ok = callbackOk;  // it may open the dialog again
    ok();
}
