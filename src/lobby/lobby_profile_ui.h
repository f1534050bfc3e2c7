#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"

class MyUnitSprite;

// The lobby's header with the player's profile.
class LobbyProfileUI : public Component {
    COMPONENT(LobbyProfileUI, Component)
public:
    inline static bool needForceUpdateUI = false;  // what it shows has changed

    SLOT(MyUnitSprite, face);
    SLOT(UILabel, MyName);
    SLOT(UILabel, MyLvel);
    SLOT(UIProgressBar, MyExpProgress);  // within the level
    SLOT(UILabel, MyExpLabel);

    void UpdateUI();

protected:
    void onEnabled() override { UpdateUI(); }
    void onFrame() override {
        if (needForceUpdateUI) UpdateUI();
    }
};
