/*
 * Holds the scene that a click leads to; while GoScene is NONE, Click reports an error and stays
 * here.
 */
#pragma once
#include "core/my_scene_manager.h"
#include "engine/scene/handlers.h"
#include "engine/scene/slot.h"
#include "ui/dialogs/ui_pop_up.h"

// Leads to another scene.
class SwitchSceneButton : public Component {
    COMPONENT(SwitchSceneButton, Component)
public:
    SLOT(UIPopUp_, MsgBox);
    FIELD(MySceneManager::Type, GoScene) = MySceneManager::NONE;

    OPERATION(Click)
    void Click();
};
