#pragma once
#include "engine/sound/audio_clip.h"
#include "engine/toolkit/toggle.h"

// The toggle of all screens: it clicks audibly, and the tutorial can wait for it by its id.
class UIToggle : public Toggle {
    COMPONENT(UIToggle, Toggle)
public:
    static List<Ref<UIToggle>> eventToggle;  // those that have an id

    FIELD(Text, toggleID);
    FIELD(Shared<AudioClip>, clickSFX);  // none: the usual click
    FIELD(bool, playAudioSFX) = true;

    // To be called after the id was set at run time.
    void RegisterID();
    void OnClick();
    std::string_view controlId() const override { return toggleID; }

protected:
    void onClicked() override { OnClick(); }
    void onEnabled() override;
    void onDestroyed() override;
};
