#include "startup/ui_captcha.h"

#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "net/account_replies.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

DEFINE_COMPONENT(UICaptcha)

Ref<UICaptcha> UICaptcha::instance;

void UICaptcha::Open(std::string_view value, Callback<Text> solved) {
    if (!isChecking && !parseNumber(value, x)) return giveUp("CaptchaExpire");
    callbacks += solved;
    if (isChecking) return;
    isChecking = true;
    timeScaleCache = GameClock::timeScale();
    GameClock::timeScale(1);
}

void UICaptcha::CheckCaptcha() {
    ServerAPI::CheckCaptcha(toText(piece + x),
                            On(this, [this](ServerAPI::Response response) { CheckCaptchaCB(*response); }));
}

void UICaptcha::CheckCaptchaCB(const ServerResponseObject& response) {
    APIData::CaptchaResult result;
    if (response.IsFailed || response.Result.empty() || !json::tryRead(response.Result, result)) return;
    if (result.state == 1) {
        const Callback<Text> solved = callbacks;
        const float timeScale = timeScaleCache;
        Reset();
        GameClock::timeScale(timeScale);
        solved(result.token);
    } else if (result.state != 0) {
        giveUp("CaptchaExpire");
    } else if (++tryCount > 2) {
        giveUp("CaptchaFail");
    }
}

void UICaptcha::giveUp(std::string_view reason) {
    Reset();
    ServerUtil::forceReLogin(reason);
}

void UICaptcha::Reset() {
    callbacks = nullptr;
    isChecking = false;
    GameClock::timeScale(1);
}
