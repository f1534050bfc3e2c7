#pragma once
#include "engine/base/callback.h"
#include "engine/scene/component.h"

struct ServerResponseObject;

// The slider puzzle that the server may ask for before it opens a session. The scene's dialog registers itself.
class UICaptcha : public Component {
    COMPONENT(UICaptcha, Component)

public:
    static Ref<UICaptcha> instance;
    bool isChecking = false;  // a puzzle is open

    // The callback gets the token of the solved puzzle; it never comes when the player has to log in again.
    void Open(std::string_view value, Callback<Text> solved);
    void CheckCaptcha();

    float x = 0;      // the hole
    float piece = 0;  // how far the piece was moved from it

protected:
    void onEnabled() override { instance = this; }

private:
    void CheckCaptchaCB(const ServerResponseObject& response);
    void giveUp(std::string_view reason);
    void Reset();

    Callback<Text> callbacks;
    int tryCount = 0;
    float timeScaleCache = 1;
};
