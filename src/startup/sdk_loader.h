#pragma once
#include "engine/scene/slot.h"
#include "ui/dialogs/ui_pop_up.h"

// Of the program's first scene: begins the sign-in.
class SDKLoader : public Component {
    COMPONENT(SDKLoader, Component)

public:
    SLOT(UIPopUp_, MsgBox);  // for a sign-in that fails

protected:
    void onCreated() override;

private:
    void StartSDKInitProcess();
};
