#pragma once
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_slider.h"
#include "masterdata/lang_maintain_data.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/pages/ui_view_flow.h"

// What the settings on the title and in the lobby have in common: volumes, switches and the language. A change is
// saved at once.
class SettingsPanel : public UIViewFlow {
    COMPONENT(SettingsPanel, UIViewFlow)
public:
    SLOT(UISlider, bgm);
    SLOT(UILabel, bgmLabel);
    SLOT(UISlider, sfx);
    SLOT(UILabel, sfxLabel);
    SLOT(UISlider, cv);
    SLOT(UILabel, cvLabel);
    SLOT(UIToggle, powerSaving);
    SLOT(SwitchObjectButton, powerSaving_btn);
    SLOT(UIToggle, shadowMode);
    SLOT(SwitchObjectButton, shadowMode_btn);
    SLOT(UIToggle, skipADMode);
    SLOT(SwitchObjectButton, skipADMode_btn);
    SLOT(Object, switchLanguageBtn);
    SLOT(UILabel, nowLanguageLabel);
    SLOT(Object, updateAppBtn);
    SLOTS(UIContainer, btnGrid);
    SLOT(UILabel, VersionInfo);

    OPERATION(ChangeBGM)
    OPERATION(ChangeSFX)
    OPERATION(ChangeCV)
    OPERATION(PlaySFXTest)
    OPERATION(PlayCVTest)
    OPERATION(SwitchPowerSavingMode)
    OPERATION(SwitchShadowMode)
    OPERATION(SwitchSkipADMode)
    OPERATION(SwitchPushNotify)
    OPERATION(ChangeLanguage)
    OPERATION(OpenSupportFAQs)

    // Low while the player saves power, else high.
    static void ApplyQualityLevel();
    static void RefreshMODEUI(const Slot<SwitchObjectButton>& switchBtn, bool activeState);

    void ChangeBGM();
    void ChangeSFX();
    void ChangeCV();
    void PlaySFXTest();
    void PlayCVTest();
    void SwitchPowerSavingMode();
    void SwitchShadowMode();
    void SwitchSkipADMode();
    void SwitchPushNotify();
    void ChangeLanguage();
    // The title is loaded anew in the language at this place of the list.
    void ChangeLangOptCB(int index);
    void OpenSupportFAQs();

protected:
    using Language = Shared<LangMaintainData::Information>;

    virtual void SetupUI();
    // Where some changes take effect. A battle may not be left, or only as the note says.
    virtual bool canReturnToTitle() const { return true; }
    virtual std::string returnNote() const { return ""; }
    virtual void returnToTitle();
    // A notice that goes by itself.
    virtual void tell(std::string_view text);
    const List<Language>& languages();  // that the player may choose
    static Language currentLanguage();

    static void showSwitch(const Slot<UIToggle>& toggle, const Slot<SwitchObjectButton>& button,
                           std::string_view setting);
    // Whether the player changed it; not when the panel was only shown.
    static bool takeSwitch(const Slot<UIToggle>& toggle, const Slot<SwitchObjectButton>& button,
                           std::string_view setting);

private:
    double lastTimeSV = -2, lastTimeCV = -2;  // of the last test sound and voice
    List<Language> langList;
};
