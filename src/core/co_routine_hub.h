#pragma once
#include "engine/scene/component.h"

// Runs the tasks that must outlive the screen that starts them. Its object survives every change of scene.
class CoRoutineHub : public Component {
    COMPONENT(CoRoutineHub, Component)

public:
    static Ref<CoRoutineHub> GetInstance();
    bool IsRunning() const { return enabled(); }

private:
    static Ref<CoRoutineHub> instance;
};
