/*
 * Opens web pages inside a frame of the game's interface and checks address, position, visibility
 * and closing. The fixture lays out a frame on a screen of known size, so the margins can be
 * worked out by hand. Closings and browser openings go into one string, which also proves their
 * order. The last test drives the browser build, where calls become scripts for the hosting page.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/device/page_scripts.h"
#include "engine/device/system_browser.h"
#include "engine/draw/screen.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "startup/web_view_for_web_gl.h"
#include "startup/web_view_page.h"
#include "tests/support/captions.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {

struct WebViewTest : testing::Test {
    WebViewTest() {
        openTestScreen(960, 540);  // half a pixel a unit
        ui.add<UIRoot>();
        ui.add<UIPanel>();
        Object& frame = Object::make("frame", Object::make("page", ui));
        frame.add<UIWidget>().size(1000, 600);
        frame.position({-100, 50});
        page.webView = &frame.add<WebViewFrame>();
        page.webView->frame = frame.get<UIWidget>();
        page.title = &Object::make("title", ui).add<UILabel>();
        SystemBrowser::opener([this](const std::string& address) { return seen += "opened " + address, true; });
        player::frames(1);
        page.webView->SetVisibility(false);
    }
    void open(const char* title, const char* url) {
        page.OpenWebview(title, url, [this] { seen += "closed "; });
        player::frames(1);
    }
    WebView& view() { return *page.webView->nativeWebView; }

    // Members are built in the order of their declaration, so ui has to stand before page, which
    // is added to it.
    const CaptionWorld world{{{"x_webview_title", "News"}}};
    Object& ui = Object::make("ui");
    WebViewPage& page = ui.add<WebViewPage>();
    std::string seen;
};

}  // namespace

TEST_F(WebViewTest, ShowsAPageOverItsFrame) {
    const auto device = New<LocalDataCacheObject>();
    device->deviceID = "0123456789";
    ClientData::instance->myLocalDataCache = device;
    EXPECT_FALSE(view().visible());
    const LogCapture log;
    open("", "https://news.example/today?lang=xy");
    EXPECT_TRUE(view().visible());
    EXPECT_TRUE(page.webView->object().active());
    // An empty title falls back to the caption from the world above.
    EXPECT_EQ(page.title->text(), "News");
    EXPECT_TRUE(view().address().starts_with("https://news.example/today?lang=xy&server=")) << view().address();
    // Only the first eight characters of the device id are sent.
    EXPECT_NE(view().address().find("&im=01234567&"), std::string::npos);
    EXPECT_FALSE(log.contains("01234567")) << "what identifies the player is not logged";
    EXPECT_TRUE(log.contains("[WebView] ShowURL: https://news.example/today?lang=xy&server="));
    // Left, top, right and bottom in pixels. The frame is 500 by 300 with its centre at 480 - 50 =
    // 430 across and 270 - 25 = 245 down. That gives 430 - 250 = 180, 245 - 150 = 95, 960 - 680 =
    // 280 and 540 - 395 = 145.
    EXPECT_EQ(view().margins(), (WebView::Margins{180, 95, 280, 145}));

    // The left edge lies at 180: 181 is inside and touches the page, 178 is outside and touches
    // nothing.
    EXPECT_EQ(TouchArea::topmost({181, 146}).object->name(), "page");
    EXPECT_FALSE(TouchArea::topmost({178, 146}).object);
}

TEST_F(WebViewTest, PagesForTheBrowserLeaveTheGame) {
    open("Shop", "https://shop.example/a?openbrowser=true&item=3");
    // The page closes first, and the marker is cut from the address while the other parameter
    // stays. With a capital T, as below, the marker does not count and the page opens in the game.
    EXPECT_EQ(seen, "closed opened https://shop.example/a?item=3");
    EXPECT_FALSE(view().visible());
    open("Shop", "https://shop.example/a?openbrowser=True");
    EXPECT_TRUE(view().visible());
    for (const bool isShown : {false, true}) {
        ui.child("page")->active(isShown);
        EXPECT_EQ(view().visible(), isShown) << "with the page around it";
    }
}

TEST_F(WebViewTest, PagesSendWordsOfWhichOneClosesThem) {
    open("", "https://news.example/");
    // None of these begins with the full closing word; the last one has a space before it. Words
    // after it do no harm, as the next message shows.
    for (const char* text : {"startBGM_lobby", "startQuest_3", "backToHome", " backToHomePage"}) {
        view().send(text);
        player::frames(1);
        EXPECT_TRUE(view().visible()) << text;
    }
    view().send("backToHomePage now");
    player::frames(1);
    EXPECT_FALSE(view().visible());
    // A page that closes itself does not run the callback, while CloseWebview does.
    EXPECT_EQ(seen, "");
    open("", "https://news.example/2");
    page.CloseWebview();
    EXPECT_FALSE(view().visible());
    EXPECT_EQ(seen, "closed ");
}

TEST_F(WebViewTest, ABrowserBuildTellsItsHostingPage) {
    std::string script;
    PageScripts::runner = [&](const std::string& s) { script = s; };
    const auto web = WebViewForWebGL::GetInstance();
    const Ref<UIWidget> frame = page.webView->frame;
    web->ShowURL("https://a.example/?x=\");alert(\"&lang=en", frame, &UIRoot::first()->camera());
    // The quotes in the address are escaped, so it remains one string in the script.
    EXPECT_TRUE(script.starts_with(R"(ShowURL("https://a.example/?x=\");alert(\"&lang=en&server=)")) << script;
    // Left, top, width and height in percent of the screen: 180 / 960 = 18.75, 95 / 540 = 17.59,
    // 500 / 960 = 52.08 and 300 / 540 = 55.56.
    EXPECT_TRUE(script.ends_with("\",18.75,17.59259,52.08333,55.55556)")) << script;
    web->SetVisibility(false);
    EXPECT_EQ(script, R"(SetVisibility_ForWebGL("False"))");
    web->frame = nullptr;
    // Without a frame the rectangle counts: a corner, then width and height. From (-960, -540) it
    // covers 960 of 1920 and 540 of 1080 units, the lower left quarter, hence left 0 and 50 for
    // the rest.
    web->frameRect = {-960, -540, 960, 540};
    web->RefreshSize();
    EXPECT_EQ(script, "SetMargins_ForWebGL(0,50,50,50)");
}
