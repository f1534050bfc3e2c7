#pragma once
#include "engine/scene/component.h"

// Tells when the effect of a skill strikes; the skill waits for it.
class EffectController : public Component {
    COMPONENT(EffectController, Component)

public:
    FIELD(bool, IsSingleton) = false;  // one effect serves all targets
    FIELD(float, HitTime) = 1.5f;
    bool isHit = false;
    void OnHit() { isHit = true; }  // for an event of the effect's animation

protected:
    void onFrame() override;

private:
    float life = 0;
};
