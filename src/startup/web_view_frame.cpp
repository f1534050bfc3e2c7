/*
 * Keeps a native web view laid over a rectangle of the interface. The view is made once, at the
 * first frame or the first ShowURL, and later pages load into it. Each late frame derives its
 * margins from the frame's corners and then decides anew whether it may be seen. Text sent by a
 * page arrives in hear, which picks a handler by prefix.
 */
#include "startup/web_view_frame.h"

#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/base/rounding.h"
#include "engine/camera/drawable.h"
#include "engine/draw/screen.h"
#include "engine/input/touch_area.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_root.h"
#include "startup/web_address.h"

DEFINE_COMPONENT(WebViewFrame)

void WebViewFrame::ShowURL(std::string_view page) {
    const std::string address = MiscUtilities::AppendNeededURL(page);
    logInfo("[WebView] ShowURL: " + withoutIdentity(address));
    object().active(true);
    // Has to be set before makeWebView, which loads whatever url holds.
    url = address;
    if (nativeWebView)
        nativeWebView->load(url);
    else
        makeWebView();
    // makeWebView leaves a new view hidden, so showing it comes last.
    SetVisibility(true);
}

void WebViewFrame::SetVisibility(bool visible, bool) {
    // Without a native view the object's own state stays as it is, too.
    if (!nativeWebView) return;
    nativeWebView->visible(visible);
    object().active(visible);
}

void WebViewFrame::makeWebView() {
    if (nativeWebView) return;
    nativeWebView = &Object::make("WebViewObject").add<WebView>();
    nativeWebView->initialize({
        .onText = On(this, [this](const Text& text) { hear(text); }),
        .userAgent = "Mozilla/5.0 (iPhone; CPU iPhone OS 7_1_2 like Mac OS X) AppleWebKit/537.51.2 "
                     "(KHTML, like Gecko) Version/7.0 Mobile/11D257 Safari/9537.53",
        .isTransparent = true,
    });
    nativeWebView->load(url);
    place();
    nativeWebView->visible(false);
}

// The web page is no part of the screen around it, so it would stay when that one is hidden.
void WebViewFrame::onEnabled() {
    if (nativeWebView && !url.empty()) nativeWebView->visible(true);
}
void WebViewFrame::onDisabled() {
    if (nativeWebView) nativeWebView->visible(false);
}

void WebViewFrame::onDestroyed() {
    // The view sits on an object of its own, made in makeWebView, so it has to be destroyed
    // separately.
    if (nativeWebView) nativeWebView->object().destroy();
}

void WebViewFrame::place() {
    if (!targetCamera && UIRoot::first()) targetCamera = &UIRoot::first()->camera();
    const auto corners = frame->worldCorners();
    const Vec2 bl = targetCamera->toPixel(corners[0]), tr = targetCamera->toPixel(corners[2]);
    const Vec2 camera = targetCamera->pixelSize();
    const int left = roundToInt(bl.x), bottom = roundToInt(bl.y), x = roundToInt(tr.x), y = roundToInt(tr.y);
    const int width = int(camera.x), height = int(camera.y);
    // Distances from the edges of the camera's picture: at 1000 x 500, corners (100, 50) and (900,
    // 450) give left 100, top 50, right 100 and bottom 50.
    const WebView::Margins margins{left, std::abs(height - y), std::abs(width - x), bottom};
    // This runs every late frame; stopping here keeps an unmoved page from being laid out and
    // logged each time.
    if (margins == nativeWebView->margins()) return;
    nativeWebView->margins(margins);
    const std::string report =
        format("LT:({0},{1}) ({2},{3}) \ncw:{4} ch:{5}\n fw:{6} fh:{7},\n sw:{8} sh:{9}", left, margins.top,
               margins.right, bottom, width, height, x - left, y - bottom, Screen::width(), Screen::height());
    logInfo(report);
    label->text(Text(report));
}

// The web page lies over everything, also over questions that come meanwhile and have to be answered.
void WebViewFrame::makeWay() {
    // With no Drawable above it, the frame counts as within reach and only an empty url hides the
    // page.
    const Drawable* const around = object().getInParents<Drawable>();
    nativeWebView->visible(!url.empty() && (!around || !TouchArea::isOutOfReach(*around)));
}

void WebViewFrame::hear(const Text& text) {
    static constexpr std::pair<std::string_view, void (WebViewFrame::*)(const Text&)> keywords[] = {
        {"updateUserData", &WebViewFrame::UpdateUserData},
        {"backToHomePage", &WebViewFrame::BackToHomePage},
        {"startBGM_", &WebViewFrame::StartBGM},
        {"startQuest_", &WebViewFrame::StartQuest},
    };
    // The handler gets the text after the keyword: "startBGM_12" calls StartBGM with "12". Text
    // that matches no keyword is ignored.
    for (const auto& [keyword, handler] : keywords)
        if (text.starts_with(keyword)) (this->*handler)(text.substr(keyword.size()));
}
