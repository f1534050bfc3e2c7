#pragma once
#include <string>

#include "engine/base/callback.h"
#include "engine/scene/object.h"

class UILabel;
class UIWidget;

// A web page over a part of the screen; it covers everything that is drawn there. This one shows no page, only its
// address.
class WebView : public Component {
    COMPONENT(WebView, Component)
public:
    struct Setup {
        Callback<Text> onText;  // what scripts of the page send
        std::string userAgent;
        bool isTransparent = false;
    };
    void initialize(Setup setup) { setup_ = std::move(setup); }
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
    void onLateFrame() override;

private:
    void write();

    Setup setup_;
    std::string address_;
    Margins margins_;
    Ref<UIWidget> page_;
    Ref<UILabel> title_, text_;
};
