#pragma once
#include "engine/scene/component.h"
#include "engine/scene/handlers.h"

// Tells when the effect of a skill strikes; the skill waits for it.
class EffectController : public Component {
    COMPONENT(EffectController, Component)

public:
    FIELD(bool, IsSingleton) = false;  // one effect serves all targets
    FIELD(float, HitTime) = 1.5f;
    bool isHit = false;
    OPERATION(OnHit)
    void OnHit() { isHit = true; }  // for an event of its motion

protected:
    void onFrame() override;

private:
    float life = 0;
};
