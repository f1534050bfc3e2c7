#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

// Lets events and animations of a template show, hide or destroy its object.
class AutoObject : public Component {
    COMPONENT(AutoObject, Component)
public:
    OPERATION(DestorySelf)
    OPERATION(ActiveSelf)
    OPERATION(DisactiveSelf)
    void DestorySelf() { object().destroy(); }
    void ActiveSelf() { object().active(true); }
    void DisactiveSelf() { object().active(false); }
};

// Destroys its object after it was shown for some time; 0: never.
class DelayedDestroy : public Component {
    COMPONENT(DelayedDestroy, Component)
public:
    FIELD(float, delaySeconds) = 0;
    OPERATION(TriggerDestroy)
    void TriggerDestroy() { object().destroy(); }

protected:
    void onFrame() override;

private:
    float timer = 0;
};

// Tells when its object is hidden.
class ActionWhenDisable : public Component {
    COMPONENT(ActionWhenDisable, Component)
public:
    void Setup(Callback<Ref<Object>> cb) { callback = std::move(cb); }

protected:
    void onDisabled() override { callback(object()); }

private:
    Callback<Ref<Object>> callback;
};

// Shows something only in some builds.
class DisplayBySymbol : public Component {
    COMPONENT(DisplayBySymbol, Component)
public:
    FIELD(Text, Symbol) = "";  // such as "ANDROID"
    FIELD(bool, displayInSymbol) = true;
    SLOT(Object, target);

protected:
    void onCreated() override;
};
