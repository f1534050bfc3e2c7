#pragma once
#include "engine/tween/tweener.h"
#include "lobby/ui_banner.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/lists/ui_center_on.h"

// The hall's banners side by side. It goes from one to the next by itself, and back again from the last one.
class UIBannerPanel : public Component {
    COMPONENT(UIBannerPanel, Component)
public:
    SLOTS(Tweener, startAnimate);  // played each time it appears
    SLOT(BaseScrollView, scrollView);
    SLOT(UICenterOn, centerController);
    SLOT(BaseUITable, dots);
    FIELD(float, autoMovingTimeInterval) = 5;  // seconds that it rests

    // Takes the banners anew that the player is to see now.
    void ForceOpen();
    void Close() { object().active(false); }
    // Leads to where a banner points.
    static void ClickBannerCB(const Text& url);

protected:
    void onEnabled() override;
    void onFrame() override;

private:
    Routine ShowList();
    void AutoMoving();
    void UpdateDots();

    bool isAlreadySetup = false;
    int movingDirection = 1;
    float movingTimer = 0;
};
