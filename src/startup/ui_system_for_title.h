#pragma once
#include "startup/ui_system.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/controls/ui_toggle.h"

// The settings on the title. On the first launch they come before everything else, with the languages side by side.
class UISystemForTitle : public Component {
    COMPONENT(UISystemForTitle, Component)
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
    SLOTS(UIContainer, btnGrid);
    SLOT(Object, userTreatyBtn);
    SLOT(Object, discordBtn);
    SLOT(Object, updateAppBtn);
    SLOT(Object, logOutBtn);
    SLOT(Object, transferBtn);
    SLOT(Object, switchLanguageBtn);
    SLOT(UILabel, nowLanguageLabel);
    SLOTS(UIPopUpOptions_selection, languageOptions);
    SLOT(Object, selectLanguageHint);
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
    OPERATION(CloseUIForFirstTime)
    OPERATION(ContactUs)
    OPERATION(OpenSupportFAQs)
    OPERATION(openCommunity)

    void ChangeBGM();
    void ChangeSFX();
    void ChangeCV();
    void PlaySFXTest() { UISystem::playSoundTest(lastTimeSV); }
    void PlayCVTest() { UISystem::playVoiceTest(lastTimeCV); }
    void SwitchPowerSavingMode();
    void SwitchShadowMode();
    void SwitchSkipADMode();
    void SwitchPushNotify();
    void ChangeLanguage();
    void ChangeLangOptCB(int index);
    void SelectLanguage(int idx);
    void CloseUIForFirstTime();
    void ContactUs();
    void OpenSupportFAQs();
    void openCommunity();

protected:
    void onEnabled() override;
    void onFrame() override;

private:
    void SetupUI();
    void UpdateUI();
    void showLanguages();
    const List<UISystem::Language>& languages();

    double lastTimeSV = -2, lastTimeCV = -2;
    int selectLanguage_uiIdx = -1;
    List<UISystem::Language> langList;
};
