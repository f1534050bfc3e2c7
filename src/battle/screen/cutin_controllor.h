#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// Shows who is about to use a great skill, for a moment; then it is gone.
class CutinControllor : public Component {
    COMPONENT(CutinControllor, Component)

public:
    FIELD(float, Life) = 1.5f;  // seconds
    FIELD(float, HitTime) = 1;  // when it strikes
    SLOT(MyUnitSprite, MyUnit);
    SLOT(UILabel, skillName);
    SLOT(UISprite, skillIcon);
    SLOT(UILabel, title);

    Callback<> OnEnd;
    bool IsHit = false, isEnd = false;

    // avatar: whoever dresses the main character; none: the player.
    void Init(int id, Shared<UserInfo> avatar, bool isReverse, Callback<> OnEndCB);

protected:
    void onFrame() override;

private:
    float life = 0;
};

// The plain one of the battle's screen, with a picture.
class Cutin : public Component {
    COMPONENT(Cutin, Component)

public:
    SLOT(MyUnitSprite, Sprite);
};
