#pragma once
#include "engine/base/callback.h"
#include "engine/scene/handlers.h"

// Does what the lobby has registered under a name.
class LobbyActionButton : public Component {
    COMPONENT(LobbyActionButton, Component)
public:
    FIELD(Text, functionName);
    OPERATION(Trigger)

    // The first one of a name counts.
    static void Register(const Text& functionName, Callback<> action);
    static void Clear();
    void Trigger();
};
