#pragma once
#include "engine/tween/tweener.h"
#include "startup/settings_panel.h"

// The settings in the lobby, which battles and small games open too. They set `closeCB` first, to go on after it.
class UISystem : public SettingsPanel {
    COMPONENT(UISystem, SettingsPanel)
public:
    SLOTS(Tweener, startAnimate);
    SLOT(UIToggle, playEventWhenMainStoryMode);
    SLOT(SwitchObjectButton, playEventWhenMainStoryMode_btn);
    SLOTS(Object, lobbyOnly);  // what a battle has no place for
    SLOT(Object, retreatBtn);
    // For editions without a platform that knows its players everywhere
    SLOT(Object, transferBtn_get);
    SLOT(Object, transferBtn_use);

    OPERATION(SwitchPlayEventWhenMainStoryMode)
    OPERATION(OpenAnnouncement)
    OPERATION(OpenLoginBonus)
    OPERATION(UseCoupon)
    OPERATION(ContactUs)
    OPERATION(Logout)
    OPERATION(UpdateApp)
    OPERATION(Retreat)
    OPERATION(GetTransferID)
    OPERATION(UseTransferID)

    void SwitchPlayEventWhenMainStoryMode();
    void OpenAnnouncement();
    void OpenLoginBonus();
    void UseCoupon();
    void ContactUs();
    void Logout();
    void UpdateApp();
    void Retreat();

    // --- The account on another device (ui_system_transfer.cpp)
    void GetTransferID();
    void UseTransferID();

protected:
    void onEnabled() override;
    void SetupUI() override;
    bool canReturnToTitle() const override;
    std::string returnNote() const override;
    void returnToTitle() override;

private:
    void CouponYes(const Text& code);
    void GetTransferIDOk(const Text& transferPassword);
    void _GetTransferIDOk();
    void TransferAccountYes(const Text& id, const Text& password);

    Text myTransferID;  // the last one that the server gave
};
