#pragma once
#include "engine/base/callback.h"
#include "engine/time/time_span.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/controls/ui_button.h"

// A button that fetches something anew, and rests for a while after that.
class RefreshButton : public Component {
    COMPONENT(RefreshButton, Component)
public:
    SLOT(UIButton, btn_refresh);
    SLOT(UISprite, refreshCountDown);  // empties while it rests
    SLOT(UILabel, refreshCountDownHint);
    OPERATION(ClickBtnRefresh)

    // The configuration has the length of the rest under key + "sec", and a caption for taps meanwhile under
    // key + "ing". Without a key it is a minute.
    void Setup(std::function<bool()> updateCheck, std::function<bool()> refreshCheck, Callback<> refreshCB,
               bool canUseBtn, const Text& key = "");
    void RefreshUI(bool canUseBtn);
    // When the last refresh was, by the device's clock.
    void UpdateRefreshTime(int64_t ticks);
    void ClickBtnRefresh();

protected:
    void onEnabled() override;
    void onFrame() override;

private:
    int64_t elapsed() const;
    bool isResting() const;

    int64_t lastRefreshTicks = 0, refreshGap = 60 * TimeSpan::kSecond;
    int64_t shownSecond = -1;
    Text gapKey = "";
    std::function<bool()> canUpdateCD, canRefresh;
    Callback<> refreshCB;
};
