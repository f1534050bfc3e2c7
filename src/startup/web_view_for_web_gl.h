#pragma once
#include "engine/camera/camera.h"
#include "engine/toolkit/ui_widget.h"

// The embedded web page of a browser build: the page that hosts the game shows it, told by scripts. It goes on over
// all changes of scene.
class WebViewForWebGL : public Component {
    COMPONENT(WebViewForWebGL, Component)

public:
    static Ref<WebViewForWebGL> GetInstance();

    Text url = "";
    Ref<Camera> targetCamera;
    Ref<UIWidget> frame;  // where the page shows,
    Rect frameRect;       // or a rectangle of the world

    void ShowURL(std::string_view url, Ref<UIWidget> frame, Ref<Camera> camera);
    void ShowURL(std::string_view url, const Rect& frameRect, Ref<Camera> camera);
    void SetVisibility(bool visible, bool NeedBlank = false);
    void RefreshSize();

private:
    void show(std::string_view url, Ref<Camera> camera);
    std::string place() const;  // left, top, width and height in percent

    static Ref<WebViewForWebGL> instance;
};
