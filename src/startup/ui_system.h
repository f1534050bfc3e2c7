#pragma once
#include "engine/tween/tweener.h"
#include "startup/settings_panel.h"
#include "startup/web_view_page.h"

// The settings in the lobby, which battles and small games open too. They set `closeCB` first, to go on after it.
class UISystem : public SettingsPanel {
    COMPONENT(UISystem, SettingsPanel)
public:
    SLOTS(Tweener, startAnimate);
    SLOT(UIToggle, playEventWhenMainStoryMode);
    SLOT(SwitchObjectButton, playEventWhenMainStoryMode_btn);
    SLOT(WebViewPage, webViewPage);
    SLOTS(Object, lobbyOnly);  // what a battle has no place for
    SLOT(Object, retreatBtn);

    OPERATION(SwitchPlayEventWhenMainStoryMode)
    OPERATION(OpenAnnouncement)
    OPERATION(OpenLoginBonus)
    OPERATION(UseCoupon)
    OPERATION(ContactUs)
    OPERATION(Logout)
    OPERATION(UpdateApp)
    OPERATION(Retreat)

    void SwitchPlayEventWhenMainStoryMode();
    void OpenAnnouncement();
    void OpenLoginBonus();
    void UseCoupon();
    void ContactUs();
    void Logout();
    void UpdateApp();
    void Retreat();

protected:
    void onEnabled() override;
    void SetupUI() override;
    bool canReturnToTitle() const override;
    std::string returnNote() const override;
    void returnToTitle() override;

private:
    void CouponYes(const Text& code);
};
