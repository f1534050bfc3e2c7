#pragma once
#include "engine/input/recent_clicks.h"
#include "engine/toolkit/button.h"

class AndroidBackManager;

// What the back key does while this is shown: its own handlers, or else a click on the button beside it.
class AndroidBackComponent : public Component {
    COMPONENT(AndroidBackComponent, Component)
public:
    FIELD(Handlers, receiver);
    FIELD(bool, IgnoreButtonOnClick) = false;
    // What nobody can look at again takes no press before it can have been read, nor those that follow one quickly.
    FIELD(bool, closesForGood) = false;

    void ExcuteBack();

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    bool isUnread();

    QuickTaps presses{0};
    Ref<Button> button;
    Ref<AndroidBackManager> manager;
};
