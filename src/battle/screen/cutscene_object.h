#pragma once
#include "engine/scene/slot.h"

// A scene that plays far away from all others, before a camera of its own. There is one at a time.
class CutsceneObject : public Component {
    COMPONENT(CutsceneObject, Component)

public:
    FIELD(float, LifeTime) = 2;  // seconds

    static void Play(std::string_view filePath);
    static float LeftTime() { return leftTime; }
    static Ref<CutsceneObject> GetCurrent() { return current; }

protected:
    void onFirstFrame() override { begin(); }
    void onFrame() override;

private:
    void begin();
    static float leftTime;
    static Ref<CutsceneObject> current;
};
