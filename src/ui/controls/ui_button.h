#pragma once
#include "engine/sound/audio_clip.h"
#include "engine/toolkit/button.h"

// The button of all screens: it clicks audibly, and the tutorial can wait for it by its id.
class UIButton : public Button {
    COMPONENT(UIButton, Button)
public:
    static List<Ref<UIButton>> eventButtons;  // those that have an id

    FIELD(Text, buttonID);
    FIELD(Shared<AudioClip>, clickSFX);  // none: the usual click
    SLOT(Object, lockerHint);            // shown while SetStateCustom has disabled the button
    SLOTS(Object, sameColorWeight);      // take its colour in SetStateCustom
    FIELD(bool, playAudioSFX) = true;

    // To be called after the id was set at run time.
    void RegisterID();
    void OnClick();
    std::string_view controlId() const override { return buttonID; }

    void SetStateCustom(bool active, Ref<Object> locker = nullptr, const List<Slot<Object>>& disableObject = {});
    void SetTargetColor(State state, const List<Slot<Object>>& list) const;

protected:
    void onClicked() override { OnClick(); }
    void onEnabled() override { RegisterID(); }
    void onDestroyed() override;
};
