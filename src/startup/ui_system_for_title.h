#pragma once
#include "startup/settings_panel.h"
#include "ui/dialogs/ui_pop_up_options.h"

// The settings on the title. On the first launch they come before everything else, with the languages side by side.
class UISystemForTitle : public SettingsPanel {
    COMPONENT(UISystemForTitle, SettingsPanel)
public:
    SLOT(Object, userTreatyBtn);
    SLOT(Object, discordBtn);
    SLOT(Object, logOutBtn);
    SLOT(Object, transferBtn);
    SLOTS(UIPopUpOptions_selection, languageOptions);
    SLOT(Object, selectLanguageHint);

    OPERATION(CloseUIForFirstTime)
    OPERATION(ContactUs)
    OPERATION(openCommunity)

    void SelectLanguage(int idx);  // marks it
    void CloseUIForFirstTime();
    void ContactUs();
    void openCommunity();

protected:
    void onEnabled() override;
    void onFrame() override;
    void SetupUI() override;
    void tell(std::string_view text) override;

private:
    void UpdateUI();
    void showLanguages();
    void speakLanguage(int idx);

    int titlesLanguage = -1;  // in which the rest of the title was made
};
