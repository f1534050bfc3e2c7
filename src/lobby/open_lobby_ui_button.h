#pragma once
#include "engine/scene/slot.h"

// Opens the page of the lobby that two configuration keys name; what begins with "#" is the name itself.
class OpenLobbyUIButton : public Component {
    COMPONENT(OpenLobbyUIButton, Component)
public:
    FIELD(Text, bundleName);
    FIELD(Text, uiName);
    FIELD(bool, isRoot) = false;
    FIELD(Text, specifyDisplayType) = "";  // for the page, when a UIOpenPanel opens it
    OPERATION(Trigger)

    void Trigger() { TriggerGetGO(true); }
    // None where it cannot be opened.
    Ref<Object> TriggerGetGO(bool active);

private:
    bool CheckInput() const;
};
