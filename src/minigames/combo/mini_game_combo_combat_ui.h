#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/tween/sequence.h"
#include "engine/tween/tween_color.h"

class UISystem;

// What stands around the combo game: hearts, numbers, and the panel of its breaks.
class MiniGameComboCombatUI : public Component {
    COMPONENT(MiniGameComboCombatUI, Component)
public:
    SLOT(UILabel, combo);
    SLOT(UILabel, kill);
    SLOT(UILabel, time);
    SLOT(Object, hearts);
    SLOT(Object, lifeGameobject);  // a heart; what is in it shows while it beats
    SLOT(TweenAlpha, Heart);       // flashes when one is lost
    SLOT(UISystem, pausePanel);
    SLOT(UILabel, pause);     // says what the panel waits for
    SLOT(Object, howToPlay);  // not after the game
    SLOT(Object, giveUp);     // nor this: its points are counted
    SLOT(Object, loudness);   // nor what the last strikes would change
    SLOT(UILabel, finish);    // only then
    SLOT(UILabel, goOn);      // what its button says
    FIELD(int, specialCombo) = 50;
    OPERATION(ClosePausePanel)

    void RefreshUI(int life, float seconds);
    void ShowCombo(int count);
    void ShowKill(int count);
    void ShowTime(float seconds);
    void ShowLife(int life);
    void FlashHeart();

    bool IsPaused() const;
    void OpenPausePanel(const char* hint, Callback<> closed);
    void ShowResult(Callback<> closed);  // goes on by itself after a while
    void ClosePausePanel();
    void WatchPausePanel();  // once a frame while it is open

protected:
    void onCreated() override;

private:
    void pulse(UILabel& label, Sequence& running, float size, float jump);

    Sequence comboPulse, killPulse;
    double resultSince = -1;  // in real time; below 0: there is none yet
    int shownTime = -1;
};
