#pragma once
#include "core/my_scene_manager.h"
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_label.h"
#include "ui/dialogs/ui_pop_up.h"

// The scene "80_ForceReLogin", between a lost session and the title: tells the player why. Whoever leads there sets the
// reason and where to go next; mostly ServerUtil::forceReLogin does.
class ForceReLoginMode : public Component {
    COMPONENT(ForceReLoginMode, Component)
public:
    static constexpr bool kController = true;
    static Text reason;                   // chooses the message
    static MySceneManager::Type GoScene;  // where the player goes next

    SLOT(UIPopUp_, MsgBox);
    SLOT(UILabel, msg);

    OPERATION(ClickOK)
    void ClickOK();

protected:
    void onCreated() override;

private:
    static void Reset();
    Routine goOn();
    Routine fetchDailyData();

    Task way;  // to the next scene
};
