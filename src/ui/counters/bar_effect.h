#pragma once
#include "engine/toolkit/ui_progress_bar.h"

// On the widget behind a bar's foreground: what the bar lost stays for a moment, then shrinks after it.
class BarEffect : public Component {
    COMPONENT(BarEffect, Component)
public:
    SLOT(UIWidget, FollowObj);

protected:
    void onFirstFrame() override;
    void onMotion() override;

private:
    Ref<UIProgressBar> bar;
    Ref<UIWidget> Obj;
    double delay = 0;
    bool isFirst = true, noDelay = false;
};
