#pragma once
#include <vector>

#include "engine/scene/object.h"
#include "engine/sound/voice.h"

// Where sounds come from: one clip of its own, and any number of others over it. Sounds go on while the game stands
// still, and end when their object is hidden.
class AudioSource : public Component {
    COMPONENT(AudioSource, Component)
public:
    FIELD(Shared<AudioClip>, clip);
    FIELD(float, volume) = 1;
    FIELD(float, pitch) = 1;     // like `loops`, of what is played from then on
    FIELD(bool, loops) = false;  // the own clip only
    FIELD(bool, ignoresMasterVolume) = false;
    FIELD(bool, playsWhenShown) = false;

    void play();  // the clip from its start
    void playOnce(const Shared<AudioClip>& clip, float scale = 1);
    void stop();
    void pause() { pause(true); }
    void resume() { pause(false); }
    bool isPlaying() const;

    // What sounds now, anywhere; the volume is the one that is heard.
    struct Heard {
        Text clip;
        float volume;
    };
    static std::vector<Heard> heard();

protected:
    void onEnabled() override;
    void onMotion() override;
    void onDisabled() override;

private:
    struct Playing {
        Voice voice;
        float scale;
        bool isOwn;
    };
    void start(const Shared<AudioClip>& clip, float scale, bool isOwn);
    void pause(bool on);
    float heardVolume(float scale) const;

    std::vector<Playing> playing_;
};
