#pragma once
#include "core/cv_type.h"
#include "engine/sound/audio_source.h"
#include "masterdata/card_data.h"

// Plays the characters' voices. They have a volume of their own, which the one of the effects does not scale.
class CVManager : public Component {
    COMPONENT(CVManager, Component)

public:
    using Type = CVType;
    // What a character said, and how it looks while saying it.
    struct Line {
        Text text;         // empty when it has nothing to say
        float endSec = 0;  // how long it sounds; 0 without a sound
        Text faceID;
        List<Text> faceAnimation;
    };

    static Ref<CVManager> GetManager();

    // Speaks a line of that kind, any of them unless specifyIdx names one. Without a card it is looked up by id.
    Line PlayCV(int id, Type type, int specifyIdx = -1, CardData::Row card = nullptr);
    void PlayVoice(const Shared<AudioClip>& clip) { GetAudioSource()->playOnce(clip); }
    void PlayVoice_canbeCovered(const Shared<AudioClip>& clip);  // cuts off who speaks
    void Stop() { GetAudioSource()->stop(); }
    bool IsPlaying() const { return GetAudioSource()->isPlaying(); }
    Ref<AudioSource> GetAudioSource() const { return &object().getOrAdd<AudioSource>(); }

    void SetVolume(float volume);
    float getVolume() const { return GetAudioSource()->volume; }
    void RefreshVolume();  // from the player's settings

protected:
    void onEnabled() override;

private:
    bool isSpecialTime();

    Text spTime_string;  // when the special lobby lines may be heard
    static Ref<CVManager> ins;
};
