#pragma once
#include "engine/scene/handlers.h"

// Leads from wherever a button is back to the hall.
class BackLobbyFlag : public Component {
    COMPONENT(BackLobbyFlag, Component)
public:
    OPERATION(BackToLobby)
    OPERATION(CloseAllUI)

    void BackToLobby();
    void CloseAllUI();  // first closes what is open
};
