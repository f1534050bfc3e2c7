#pragma once
#include "engine/base/callback.h"
#include "engine/motion/animation_clip.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/card_data.h"

class AnimationPlayer;
class CharacterCardCG;
class UITally;

// A companion's name with its stars.
class GachaBrand : public Component {
    COMPONENT(GachaBrand, Component)
public:
    SLOT(UITally, StarGrid);
    SLOT(UILabel, Title);
    SLOT(UILabel, Name);

    void Setup(const CardData::Row& card);
    void SwitchState(bool isShown) { object().active(isShown); }
};

// Reveals a companion's whole picture, for pages that have time for it: the light grows in steps, the more the rarer
// she is, and what is rare waits for the player's tap. Its clip calls Wait when the light is at its brightest.
class GachaObject : public Component {
    COMPONENT(GachaObject, Component)
public:
    SLOT(AnimationPlayer, gachaAnimation);
    FIELD(Shared<AnimationClip>, gachaClip);
    SLOT(Object, Step1);
    SLOT(Object, Step2);
    SLOT(Object, Step3);
    SLOT(Object, Step4);
    SLOT(Object, L2);  // the brightest light, and what comes on top from the third level on, and the fourth
    SLOT(Object, L3);
    SLOT(Object, L4);
    SLOT(Object, Jen);  // asks for the tap
    SLOT(Object, explosion);
    SLOT(Object, Blank);
    SLOT(Object, UI_fade);  // covers the picture until it is ready
    SLOT(Object, CG);       // holds the picture
    SLOT(AnimationPlayer, infoAnimation);
    SLOT(GachaBrand, infoBrand);
    SLOT(Object, continueBtn);
    OPERATION(Wait)
    OPERATION(ShowCG)
    OPERATION(ClickEnd)
    int Level = 0;

    // The first of several takes its time.
    void Setup(const CardData::Row& cardInfo, bool isFirstGacha, Callback<> cb);
    void Wait();
    void ShowCG();
    void ClickEnd() { endCallback(); }

protected:
    void onEnabled() override;

private:
    Routine showPicture();
    Callback<> endCallback;
    Ref<CharacterCardCG> cgObject;
};
