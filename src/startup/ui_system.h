#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_slider.h"
#include "masterdata/lang_maintain_data.h"
#include "ui/controls/switch_button.h"

// What the settings panels have in common.
class UISystem {
public:
    // Low while the player saves power, else high.
    static void ApplyQualityLevel();
    static void RefreshMODEUI(const Slot<SwitchObjectButton>& switchBtn, bool activeState);

    // The player moved a volume's slider: shows the percentage, remembers the volume and gives it.
    static float takeVolume(const UISlider& slider, UILabel& percentage, std::string_view setting);
    // Let the player hear the volume, but not too often; `last` is when that happened.
    static void playSoundTest(double& last);
    static void playVoiceTest(double& last);

    using Language = Shared<LangMaintainData::Information>;
    static List<Language> languages();  // that the player may choose
    static Language currentLanguage();
    // The title is loaded anew. False: it is the current one.
    static bool changeLanguage(const Language& language);
};
