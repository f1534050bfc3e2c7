/*
 * Opens the settings from the lobby and uses them as a player would: gift codes, news, the contact
 * page and moving an account by code and password. openSettings() goes the whole way from launch,
 * so whatever the start depends on has to be set before it. Replies, faults and captchas are set
 * on the test server just before the action that meets them. Two tests also capture the log, to
 * see that codes and passwords stay out of it.
 */
#include "engine/device/clipboard.h"
#include "engine/device/device.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "startup/ui_captcha.h"
#include "startup/ui_oshirase_info.h"
#include "startup/ui_system.h"
#include "startup/web_view_page.h"
#include "tests/support/road.h"

class LobbySettingsTest : public RoadTest {
protected:
    void openSettings() {
        launch();
        reachStart();
        reachLobby();
        LobbyMode::OpenUI("prefab", "UISystem", true, false);
        player::frames(2);
    }
    static bool isTold(const char* words) {
        return player::waitFor([&] { return message().find(words) != std::string::npos; });
    }
};

TEST_F(LobbySettingsTest, AGiftCodeWorksOnceAndIsNotLogged) {
    openSettings();
    // The capture begins before the first code is typed and lasts to the end of the test, so the
    // check at the end covers all three attempts.
    const LogCapture log;
    const auto enter = [](const char* code) {
        player::click("coupon");
        player::click("Input");
        player::type(code);
        player::click("ButtonYes");
    };
    enter("");
    ASSERT_TRUE(isTold("Nothing was entered")) << message();
    player::click("ButtonOK");
    enter("FIRSTLIGHT");
    ASSERT_TRUE(isTold("waits in Gifts")) << message();
    player::click("ButtonOK");
    enter("FIRSTLIGHT");
    ASSERT_TRUE(isTold("already")) << message();
    player::click("ButtonOK");
    EXPECT_TRUE(isShown("coupon"));
    EXPECT_FALSE(log.contains("FIRSTLIGHT"));
}

TEST_F(LobbySettingsTest, TheServerAnswersInThePlayersLanguage) {
    // This comes before openSettings(), since the game is launched in there and must find the
    // language already set.
    device().language = DeviceLanguage::TraditionalChinese;
    openSettings();
    player::click("coupon");
    player::click("Input");
    player::type("NOSUCHCODE");
    player::click("ButtonYes");
    EXPECT_TRUE(isTold("沒有人聽過這個禮包碼。")) << message();
}

TEST_F(LobbySettingsTest, TheNewestNoticeIsShownAndOthersByClick) {
    openSettings();
    player::click("news");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_OshirasePanel"); }));
    // Looks the page up anew at each call, as the notice changes while the wait polls. The caption
    // is taken from the last child of InfoView, so there must be at least one child.
    const auto title = [] {
        const auto page = LobbyMode::instance->object().getInChildren<UIOshiraseInfo>();
        return page->InfoView->object().children().back()->get<UIOshiraseCaption>()->Caption->text();
    };
    EXPECT_TRUE(player::waitFor([&] { return title() == "Festival of First Lights"; })) << title();
    const auto page = LobbyMode::instance->object().getInChildren<UIOshiraseInfo>();
    player::click(page->BannerView->GetObject(2)->object());
    EXPECT_TRUE(player::waitFor([&] { return title() == "Mended"; })) << title();
}

TEST_F(LobbySettingsTest, NewsThatAreMissingLeaveAWayOn) {
    openSettings();
    // The content is JSON inside a JSON string: the reply itself is in order and holds an empty
    // list.
    server.replyWith("GetWebviewContent", R"({"errorCode":0,"webcontent":"[]"})");
    player::click("news");
    ASSERT_TRUE(player::waitFor([] {
        const auto page = LobbyMode::instance->object().getInChildren<UIOshiraseInfo>();
        // The page may not exist yet at the first polls, hence the test for null.
        return page && page->BannerView->HintEmptyLabel->object().isActiveInScene();
    })) << "there are none";
    player::key(Key::Escape);
    // Here the outer reply can still be read, but the list inside breaks off.
    server.replyWith("GetWebviewContent", R"({"errorCode":0,"webcontent":"[{"})");
    player::click("news");
    // Gives the panel time to open. Without these frames the wait could succeed at once, before
    // there was anything to close.
    player::frames(5);
    EXPECT_TRUE(player::waitFor([] { return !isShown("prefab_OshirasePanel"); })) << "nobody can read them";
    EXPECT_TRUE(isShown("news"));
}

// A web page lies over everything, and the hall asks the server by itself meanwhile.
TEST_F(LobbySettingsTest, AWebPageMakesWayForWhatHasToBeAnswered) {
    openSettings();
    // Asks the native view whether it is visible, as that is what would cover the messages of the
    // game.
    const auto isRead = [] { return LobbyMode::instance->webView->webView->nativeWebView->visible(); };
    player::click("contact");
    ASSERT_TRUE(player::waitFor(isRead));
    UIPopUp_::Open("", "A message", nullptr);
    player::frames(1);
    EXPECT_FALSE(isRead());
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor(isRead));

    // With its session forgotten, the next call of the lobby is answered with a captcha, which has
    // to be seen above the page.
    server.captcha("120"), server.forgetSessions();
    LobbyMode::instance->TriggerUpdateUserData();
    ASSERT_TRUE(player::waitFor([] { return isShown("captchaRoot"); }));
    // 0.62 is the slider value that solves the captcha "120".
    UICaptcha::instance->slider->value(0.62f);
    player::click("captchaRoot/check");
    EXPECT_TRUE(player::waitFor(isRead));
    server.captcha("");

    // This time the page does not come back: the error leads to the scene for logging in again.
    server.faults.add("error=800@GetUserData");
    LobbyMode::instance->TriggerUpdateUserData();
    ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
    player::click("ok");
    reachStart();
}

// Only editions without a platform show the buttons for it.
TEST_F(LobbySettingsTest, AnAccountMovesWithItsCodeAndPassword) {
    openSettings();
    EXPECT_FALSE(isShown("transferBtn_get") || isShown("transferBtn_use"));
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"0_title_transferPasswordNeeded","content":1}])");
    UISystem& settings = *LobbyMode::instance->object().getInChildren<UISystem>();
    const LogCapture log;
    // Called directly, as the buttons for it are not shown here.
    settings.GetTransferID();
    player::click("Input");
    player::type("lantern7");
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return Clipboard::text().starts_with("WISP"); }));

    const auto use = [&](const char* password) {
        settings.UseTransferID();
        // The code is typed from the clipboard, where GetTransferID() has left it.
        player::click("Input1"), player::type(Clipboard::text());
        player::click("Input2"), player::type(password);
        player::click("ButtonYes");
    };
    // A wrong password must not use up the code, as the same code is entered again below with the
    // right one.
    use("lantern8");
    ASSERT_TRUE(isTold("does not work")) << message();
    player::click("ButtonOK");
    use("lantern7");
    ASSERT_TRUE(isTold("Welcome back")) << message();
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    EXPECT_FALSE(log.contains("WISP") || log.contains("lantern7"));
}
