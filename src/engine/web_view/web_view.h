#pragma once
#include <string>

#include "engine/base/callback.h"
#include "engine/base/shared.h"
#include "engine/scene/object.h"

class Transfer;
class UIScrollView;
class UIStack;
class UIWidget;

// A web page over a part of the screen; it covers everything that is drawn there. This one shows the page's text, which
// the player can scroll; of a page that cannot be read it shows the address.
class WebView : public Component {
    COMPONENT(WebView, Component)
public:
    struct Setup {
        Callback<Text> onText;  // what scripts of the page send
        std::string userAgent;
        bool isTransparent = false;
    };
    void initialize(Setup setup);
    const Setup& setup() const { return setup_; }

    void load(std::string address);
    const std::string& address() const { return address_; }
    // In pixels, from the edges of the screen.
    struct Margins {
        int left = 0, top = 0, right = 0, bottom = 0;
        friend bool operator==(const Margins&, const Margins&) = default;
    };
    void margins(Margins margins) { margins_ = margins; }
    const Margins& margins() const { return margins_; }
    void visible(bool on) { object().active(on); }
    bool visible() const { return object().active(); }

    // Speaks for the page.
    void send(Text text);

protected:
    void onCreated() override;
    void onFrame() override;
    void onLateFrame() override;

private:
    void write(const std::string& text, bool isHeading);

    Setup setup_;
    std::string address_;
    Shared<Transfer> loading_;
    Margins margins_;
    Ref<UIWidget> sheet_;
    Ref<UIScrollView> view_;
    Ref<UIStack> text_;
};
