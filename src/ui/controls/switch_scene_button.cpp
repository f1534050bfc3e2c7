/*
 * Goes to the chosen scene; with NONE it shows an error instead, in MsgBox if there is one, else
 * through UIPopUp_::Open.
 */
#include "ui/controls/switch_scene_button.h"

#include "core/caption.h"

DEFINE_COMPONENT(SwitchSceneButton)

void SwitchSceneButton::Click() {
    if (GoScene != MySceneManager::NONE) return MySceneManager::SwitchScene(GoScene);
    const std::string caption = Caption::Get("uipop_system"), msg = Caption::Get("uipop_switchSceneError");
    if (MsgBox)
        MsgBox->Msg(caption, msg, nullptr, "");
    else
        UIPopUp_::Open(caption, msg, nullptr);
}
