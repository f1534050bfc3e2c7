/*
 * Plays four fades in a chain, each Finished method starting the next, and opens the title after
 * the last.
 */
#include "startup/initial_mode.h"

#include "core/my_scene_manager.h"
#include "engine/tween/tween_color.h"
#include "startup/title_mode.h"

DEFINE_COMPONENT(InitialMode)

void InitialMode::onCreated() {
    TitleMode::chooseFonts();
    logo->alpha(0);
    warning->alpha(0);
}

void InitialMode::onFirstFrame() { fade(logo, 1, 1.2f, &InitialMode::FinishedOpenLogo); }
void InitialMode::FinishedOpenLogo() { fade(logo, 0, 1.2f, &InitialMode::FinishedCloseLogo); }
void InitialMode::FinishedCloseLogo() { fade(warning, 1, 1.2f, &InitialMode::FinishedOpenWarning); }
void InitialMode::FinishedOpenWarning() { fade(warning, 0, 2, &InitialMode::FinishedCloseWarning); }
void InitialMode::FinishedCloseWarning() { MySceneManager::SwitchScene(MySceneManager::TITLE); }

void InitialMode::fade(const Slot<UIWidget>& widget, float alpha, float delay, void (InitialMode::*then)()) {
    // A missing widget skips its fades, but the chain still reaches the title.
    if (!widget) return (this->*then)();
    // The delay comes before the fade, so when fading out it is how long the widget stays visible:
    // 1.2 for the logo, 2 for the warning.
    TweenAlpha& tween = TweenAlpha::Begin(widget->object(), 0.7f, alpha);
    tween.delay = delay;
    tween.whenDone(On(this, [this, then] { (this->*then)(); }));
}
