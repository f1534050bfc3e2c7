#pragma once
#include "engine/base/callback.h"
#include "engine/scene/object.h"

// Pulls a scrolled panel to a place: fast at first, then slower. The panel's window stays where it is.
class UISpring : public Component {
    COMPONENT(UISpring, Component)
public:
    // Takes the place of the one that is running, whose callback is dropped.
    static UISpring& begin(Object& panel, Vec3 to, float strength);
    void stop() { enabled(false); }
    Vec3 to() const { return enabled() ? to_ : object().position(); }

    float strength = 10;
    Callback<> onFinished;

protected:
    void onMotion() override;

private:
    Vec3 to_;
};
