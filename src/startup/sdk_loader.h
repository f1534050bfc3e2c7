#pragma once
#include "engine/scene/component.h"

// Of the program's first scene: begins the sign-in.
class SDKLoader : public Component {
    COMPONENT(SDKLoader, Component)

protected:
    void onCreated() override;

private:
    void StartSDKInitProcess();
};
