#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"

// Tells the player what a new level has brought.
class LevelUpUI : public Component {
    COMPONENT(LevelUpUI, Component)
public:
    struct InitializeParam {
        int level = 0, apMax = 0, ap = 0, friendMax = 0;
    };

    SLOT(MyUnitSprite, who);
    SLOT(UILabel, before_level);
    SLOT(UILabel, before_apMax);
    SLOT(UILabel, before_friendMax);
    SLOT(UILabel, after_level);
    SLOT(UILabel, after_apMax);
    SLOT(UILabel, after_ap);
    SLOT(UILabel, after_friendMax);
    SLOT(Object, change_level);  // each shown when its value is another one now
    SLOT(Object, change_apMax);
    SLOT(Object, change_ap);
    SLOT(Object, change_friend);
    SLOTS(UILabel, hint);  // what else is new
    OPERATION(Close)

    // extraHint: captions for the hints.
    void Initialize(const InitializeParam& before, const InitializeParam& after, const List<Text>& extraHint,
                    Callback<> cb);
    void Close();

protected:
    void onEnabled() override;
    void onFrame() override;

private:
    Callback<> closeCB;
};
