#pragma once
#include "engine/scene/slot.h"
#include "engine/sound/audio_source.h"

// Makes a sound that is often heard a little different each time.
class RandomPitch : public Component {
    COMPONENT(RandomPitch, Component)
public:
    static constexpr bool kEarly = true;  // before the source begins to play

    SLOT(AudioSource, AS);  // none: the one beside it
    FIELD(float, Min) = 0.9f;
    FIELD(float, Max) = 1.3f;

protected:
    void onEnabled() override;
};
