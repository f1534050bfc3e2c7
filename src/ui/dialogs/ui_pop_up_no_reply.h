#pragma once
#include "engine/motion/animation_player.h"
#include "ui/dialogs/ui_pop_up.h"

// A short notice. It has no button: its animation lets it go again.
class UIPopUpNoReply : public UIPopUp_ {
    COMPONENT(UIPopUpNoReply, UIPopUp_)
public:
    static Map<Text, Ref<UIPopUpNoReply>> ins;
    SLOT(AnimationPlayer, animate);

    // The notice under this name, made when there is a root; without names the lobby's.
    static Ref<UIPopUpNoReply> InitUIPopUp(Ref<Object> root = nullptr, std::string_view uiBundle = "",
                                           std::string_view uiAsset = "");
    static void Quick(std::string_view msg);
    void QuickMsg(std::string_view msg);
};
