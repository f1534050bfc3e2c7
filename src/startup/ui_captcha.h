#pragma once
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_slider.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

struct ServerResponseObject;

// The slider puzzle that the server may ask for before it opens a session: a piece has to be moved into the hole of its
// picture. Scenes in which sessions are opened hold one.
class UICaptcha : public Component {
    COMPONENT(UICaptcha, Component)
public:
    static Ref<UICaptcha> instance;

    SLOT(Object, captchaRoot);
    SLOT(UIPanel, baseImgPanel);
    SLOT(UITexture, baseImgTex);
    FIELD(List<Shared<Texture>>, imgList);
    SLOT(Object, captchaImgRoot);  // moves; at 0 the piece fills the hole
    SLOT(UIPanel, captchaImgPanel);
    SLOT(UITexture, captchaImgTex);
    SLOT(Object, captchaBorder);
    SLOT(Object, targetHint);
    SLOT(UISlider, slider);
    SLOT(Object, blocker);
    SLOT(UIPopUpNoReply, msgPop);
    OPERATION(UpdateCachaPositon)
    OPERATION(CheckCaptcha)

    bool isChecking = false;  // a puzzle is open; other requests wait

    // The callback gets the token of the solved puzzle; it never comes when the player has to log in again.
    void Open(std::string_view value, Callback<Text> solved);
    void UpdateCachaPositon();
    void CheckCaptcha();

protected:
    void onEnabled() override;

private:
    void Setup(float x);
    void CheckCaptchaCB(const ServerResponseObject& response);
    void tryAgain(std::string_view message);
    void giveUp(std::string_view reason);
    void Close() { captchaRoot->active(false), blocker->active(false); }
    void Reset();

    float x = 0, y = 0;  // of the hole
    float minX = 0, maxX = 0;
    float oriY = 0;
    int tryCount = 0;
    float timeScaleCache = 1;
    Callback<Text> callbacks;
};
