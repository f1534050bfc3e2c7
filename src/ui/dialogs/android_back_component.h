#pragma once
#include "engine/toolkit/button.h"

class AndroidBackManager;

// What the back key does while this is shown: its own handlers, or else a click on the button beside it.
class AndroidBackComponent : public Component {
    COMPONENT(AndroidBackComponent, Component)
public:
    FIELD(Handlers, receiver);
    FIELD(bool, IgnoreButtonOnClick) = false;

    void ExcuteBack();

    double shownAt = 0;  // 0: the player knows it from before

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    Ref<Button> button;
    Ref<AndroidBackManager> manager;
};
