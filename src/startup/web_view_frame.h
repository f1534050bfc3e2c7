#pragma once
#include "engine/camera/camera.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"
#include "engine/web_view/web_view.h"

// The part of a screen where an embedded web page shows.
class WebViewFrame : public Component {
    COMPONENT(WebViewFrame, Component)

public:
    Text url = "";               // the page shown last
    Ref<WebView> nativeWebView;  // made for the first page, then kept
    SLOT(Camera, targetCamera);  // the interface's own, if there is no other
    SLOT(UIWidget, frame);       // the rectangle of the page
    SLOT(UILabel, label);        // tells where the page lies

    // With what the page has to know about player and server.
    void ShowURL(std::string_view url);
    void SetVisibility(bool visible, bool NeedBlank = false);

    // What pages may send, each with the rest of their text.
    void UpdateUserData(const Text&) {}
    void BackToHomePage(const Text&) { SetVisibility(false); }
    void StartBGM(const Text&) {}
    void StartQuest(const Text&) {}

protected:
    void onEnabled() override;
    void onDisabled() override;
    void onFirstFrame() override { makeWebView(); }
    // It may get its place only once it is shown.
    void onLateFrame() override { place(), makeWay(); }
    void onDestroyed() override;

private:
    void makeWebView();
    void place();
    void makeWay();
    void hear(const Text& text);
};
