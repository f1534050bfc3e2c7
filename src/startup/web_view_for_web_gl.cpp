/*
 * Steers a web page in the surrounding browser page by building script calls and running them
 * there. Both ShowURL forms set where the page lies and share show, which keeps address and
 * camera. ShowURL has to come before RefreshSize, since place reads targetCamera without a check.
 */
#include "startup/web_view_for_web_gl.h"

#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/device/page_scripts.h"
#include "engine/records/json.h"
#include "engine/scene/survivor.h"
#include "engine/text/format.h"
#include "startup/web_address.h"

DEFINE_COMPONENT(WebViewForWebGL)

Ref<WebViewForWebGL> WebViewForWebGL::instance;

Ref<WebViewForWebGL> WebViewForWebGL::GetInstance() { return survivor(instance); }

static void run(const std::string& script) {
    logInfo(script);
    PageScripts::run(script);
}

void WebViewForWebGL::ShowURL(std::string_view page, Ref<UIWidget> newFrame, Ref<Camera> camera) {
    frame = newFrame;
    show(page, camera);
}
void WebViewForWebGL::ShowURL(std::string_view page, const Rect& newFrame, Ref<Camera> camera) {
    // place prefers a frame, so an old one has to go before the rectangle counts.
    frame = nullptr;
    frameRect = newFrame;
    show(page, camera);
}

void WebViewForWebGL::show(std::string_view page, Ref<Camera> camera) {
    url = MiscUtilities::AppendNeededURL(page);
    targetCamera = camera;
    const std::string logged = withoutIdentity(url);
    logInfo("[WebView For WebGL] ShowURL: " + logged);
    // As JSON, so that no address can end the text and go on as a script.
    const auto script = [&](const std::string& address) {
        return "ShowURL(" + json::write(Text(address)) + "," + place() + ")";
    };
    // Logged with the shortened address but run with the full one. The helper run would log
    // exactly what it runs, identity included.
    logInfo(script(logged));
    PageScripts::run(script(url));
}

void WebViewForWebGL::SetVisibility(bool visible, bool) {
    run(format("SetVisibility_ForWebGL(\"{0}\")", visible ? "True" : "False"));
}

void WebViewForWebGL::RefreshSize() { run("SetMargins_ForWebGL(" + place() + ")"); }

// Corner 0 is bottom left and corner 2 top right; the others are not read. Pixels count from the
// bottom but the result from the top: in a 1000 x 500 picture, corners (100, 50) and (900, 450)
// give "10,10,80,80".
std::string WebViewForWebGL::place() const {
    const auto corners = frame ? frame->worldCorners() : std::array<Vec3, 4>{frameRect.low(), {}, frameRect.high(), {}};
    const Vec2 bl = targetCamera->toPixel(corners[0]), tr = targetCamera->toPixel(corners[2]);
    const Vec2 camera = targetCamera->pixelSize();
    return format("{0},{1},{2},{3}", bl.x / camera.x * 100, (camera.y - tr.y) / camera.y * 100,
                  (tr.x - bl.x) / camera.x * 100, (tr.y - bl.y) / camera.y * 100);
}
