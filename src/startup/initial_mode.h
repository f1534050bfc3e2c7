#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_widget.h"

// The scene "0_Initial": the makers' sign, then a word of warning, then the title.
class InitialMode : public Component {
    COMPONENT(InitialMode, Component)

public:
    static constexpr bool kController = true;
    SLOT(UIWidget, logo);
    SLOT(UIWidget, warning);

protected:
    void onCreated() override;
    void onFirstFrame() override;

private:
    void FinishedOpenLogo();
    void FinishedCloseLogo();
    void FinishedOpenWarning();
    void FinishedCloseWarning();
    // Goes on when the widget has faded; at once without it.
    void fade(const Slot<UIWidget>& widget, float alpha, float delay, void (InitialMode::*then)());
};
