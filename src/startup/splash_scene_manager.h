#pragma once
#include "engine/scene/handlers.h"
#include "engine/scene/slot.h"

// Shows one splash after another, then loads the next scene. Any key or touch ends it.
class SplashSceneManager : public Component {
    COMPONENT(SplashSceneManager, Component)
public:
    SLOTS(Object, splashList);
    FIELD(List<float>, splashTimeList);     // seconds of each
    FIELD(List<bool>, splashDisabledList);  // those that are left out
    FIELD(bool, isInactiveLastSplash) = false;
    FIELD(Text, nextSceneName);
    OPERATION(Skip)

    void Skip() { index = -1; }

protected:
    void onFirstFrame() override;
    void onFrame() override;

private:
    void Next();
    void show(int splash, bool on) const;

    int index = -1;  // of the splash that is shown; -1: none
};
