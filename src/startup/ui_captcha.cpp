/*
 * Runs the slider puzzle from its opening to the server's verdict. Open() takes the hole's place,
 * Setup() lays out the picture, the slider moves the piece, and CheckCaptcha() sends where it was
 * left. The reply hands out a token, allows another try or forces a new login. One puzzle serves
 * all requests that arrive while it is open: their callbacks are collected and run together. Game
 * time is set to 1 meanwhile, and a solved puzzle brings the former scale back.
 */
#include "startup/ui_captcha.h"

#include "core/caption.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "net/account_replies.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

DEFINE_COMPONENT(UICaptcha)

Ref<UICaptcha> UICaptcha::instance;

static constexpr float kReach = 500;  // of the piece, from the middle of the picture
static constexpr int kMostTries = 3;

void UICaptcha::onEnabled() {
    instance = this;
    Close();
}

void UICaptcha::Open(std::string_view value, Callback<Text> solved) {
    float hole = 0;
    // While a puzzle is open, the value of a further request is not read; only its callback is
    // added. A value that is no number ends in a new login.
    if (!isChecking && !parseNumber(value, hole)) return giveUp("CaptchaExpire");
    callbacks += solved;
    if (isChecking) return;
    isChecking = true;
    timeScaleCache = GameClock::timeScale();
    GameClock::timeScale(1);
    captchaRoot->active(true);
    blocker->active(false);
    Setup(hole);
}

void UICaptcha::Setup(float hole) {
    x = hole;
    y = Random::range(-168.0f, 168.0f);
    // The piece is drawn at the root's position plus x, so these bounds keep it between -500 and
    // 500. With x = 120 the root moves from -620 to 380.
    minX = -kReach - x;
    maxX = kReach - x;
    if (!imgList.empty()) {
        const auto& picture = imgList[size_t(Random::range(0, imgList.count()))];
        baseImgTex->mainTexture(picture);
        captchaImgTex->mainTexture(picture);
    }
    baseImgPanel->clipOffset({x, y});
    captchaImgPanel->clipOffset({x, y});
    captchaBorder->position({x, y + 10});
    targetHint->position({x, baseImgPanel->object().position().y + y + 10});

    // It starts at the end that is further from the hole.
    oriY = captchaImgRoot->position().y;
    // With x = 120 the slider starts at 0, which puts the piece at -500, 620 from the hole; the
    // other end would be only 380 away.
    slider->value(x > 0 ? 0 : 1);
    UpdateCachaPositon();
}

void UICaptcha::UpdateCachaPositon() {
    // With x = 120 and the slider at 0.5 the root is at -620 + 0.5 * 1000 = -120, and the piece in
    // the middle of the picture.
    captchaImgRoot->position({std::clamp(minX + slider->value() * (maxX - minX), minX, maxX), oriY});
}

void UICaptcha::CheckCaptcha() {
    // Prevents further input until the reply; tryAgain() takes it away.
    blocker->active(true);
    // Sends the piece's place from the middle, not the root's: a perfect fit has the root at 0 and
    // sends x itself.
    ServerAPI::CheckCaptcha(toText(captchaImgRoot->position().x + x),
                            On(this, [this](ServerAPI::Response response) { CheckCaptchaCB(*response); }));
}

void UICaptcha::CheckCaptchaCB(const ServerResponseObject& response) {
    APIData::CaptchaResult result;
    // Trouble with the connection or the reply does not count as a try.
    if (response.IsFailed || response.IsDisconnect) return tryAgain(Caption::Get("error_connect"));
    if (!json::tryRead(response.Result, result)) return tryAgain(Caption::Get("error_resultEmpty"));
    if (result.state == 1) {
        // Reset() clears the callbacks and sets the time scale to 1, so both are copied first. The
        // callbacks run last, when the puzzle is closed, so that one of them may open the next.
        const Callback<Text> solved = callbacks;
        const float timeScale = timeScaleCache;
        Reset();
        GameClock::timeScale(timeScale);
        Close();
        solved(result.token);
    } else if (result.state != 0) {
        giveUp("CaptchaExpire");
    } else if (++tryCount < kMostTries) {
        tryAgain(Caption::Get("tryCaptchaFail", tryCount, kMostTries));
    } else {
        giveUp("CaptchaFail");
    }
}

void UICaptcha::tryAgain(std::string_view message) {
    msgPop->QuickMsg(message);
    blocker->active(false);
}

void UICaptcha::giveUp(std::string_view reason) {
    // Drops the waiting callbacks before the login is forced; none of them is called.
    Reset();
    ServerUtil::forceReLogin(reason);
}

void UICaptcha::Reset() {
    callbacks = nullptr;
    isChecking = false;
    GameClock::timeScale(1);
}
