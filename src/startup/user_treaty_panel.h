/*
 * Declares the panel for the terms of use, which keeps the player's consent in nothing but the
 * active state of its check mark and answers through the two callbacks handed to Open.
 */
#pragma once
#include "engine/toolkit/ui_sprite.h"
#include "startup/web_view_page.h"

// The terms of use, which the player may accept.
class UserTreatyPanel : public Component {
    COMPONENT(UserTreatyPanel, Component)
public:
    SLOT(UISprite, Checked);
    SLOT(WebViewPage, webViewPage);
    FIELD(Vec3, localScale) { 1, 1, 1 };

    OPERATION(SetCheckBox)
    OPERATION(OnOkCallback)
    OPERATION(OnNoCallback)

    using Answer = Callback<Object&>;  // gets the panel's object
    void Open(Answer confirm, Answer cancel);
    void Close();
    bool AgreeTreaty() const { return Checked->object().active(); }

    void SetCheckBox() { Checked->object().active(!AgreeTreaty()); }
    void OnOkCallback();
    void OnNoCallback();

protected:
    void onEnabled() override;

private:
    void OnWebLink();
    // Replaced at each Open.
    Answer Confirm, Cancel;
};
