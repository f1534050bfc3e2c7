#pragma once
#include "engine/scene/slot.h"

// A message or question that a template asks by itself. Texts are captions; what begins with "#" is the text itself.
class QuickPopUpMsg : public Component {
    COMPONENT(QuickPopUpMsg, Component)
public:
    FIELD(Text, titleKey) = "";
    FIELD(Text, msgKey) = "";
    FIELD(Handlers, yseCallback);
    FIELD(Text, yesKey) = "";  // of the buttons: the text itself; empty: the usual one
    FIELD(bool, useNoCallback) = false;
    FIELD(Handlers, noCallback);
    FIELD(Text, noKey) = "";
    OPERATION(TriggerPopUpMsg)

    void TriggerPopUpMsg();
};

// Opens a web page. "#" names a configured address.
class AppOpenURLButton : public Component {
    COMPONENT(AppOpenURLButton, Component)
public:
    FIELD(Text, url);
    OPERATION(OnClk)
    void OnClk();
};
