#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"

// What a card's level and experience would become.
class UIChangeExperience : public Component {
    COMPONENT(UIChangeExperience, Component)
public:
    SLOT(Object, levelBefore);  // levelForOrige with an arrow, where a level is gained
    SLOT(UILabel, levelForOrige);
    SLOT(UILabel, levelForOrige_Max);
    SLOT(UILabel, levelForAfter);
    SLOT(UILabel, levelForAfter_Max);
    SLOT(UIProgressBar, expForAfterSlider);
    SLOT(UILabel, expForAfterLabel);
    SLOT(UILabel, expForAfterLabel_Max);
    SLOTS(Object, whenFull);  // nothing fits in any more
    SLOTS(Object, untilFull);

    void Setup(int expOrigeTotal, int expCurve, int lvMax, bool isOtherPlayerData);
    // With so much more of it. Culling stops just short of what would go beyond the highest level.
    void UpdateUI(int expAdder, bool cullingWhenMax);

private:
    int expOrige = 0;  // all that was ever gained
    int expCurve = 0;
    int levelMax = 0;
    bool isOtherPlayerData = false;  // whose highest level is not known
};
