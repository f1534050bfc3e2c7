#pragma once
#include "engine/toolkit/button.h"

class AndroidBackManager;

// What the back key does while this is shown: its own handlers, or else a click on the button beside it.
class AndroidBackComponent : public Component {
    COMPONENT(AndroidBackComponent, Component)
public:
    FIELD(Handlers, receiver);
    FIELD(bool, IgnoreButtonOnClick) = false;
    FIELD(bool, closesForGood) = false;  // what nobody can look at again: not with a quick second press

    void ExcuteBack();

    double shownAt = 0;

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    Ref<Button> button;
    Ref<AndroidBackManager> manager;
};
