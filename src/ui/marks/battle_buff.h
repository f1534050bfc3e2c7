#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/buff_data.h"

struct Buff;

// One lasting effect of a unit: icon, name, what it does, how long it stays.
class BattleBuff : public Component {
    COMPONENT(BattleBuff, Component)
public:
    SLOT(UILabel, Stack);
    SLOT(UILabel, MaxStack);
    SLOT(UILabel, BuffName);
    SLOT(UILabel, BuffInfo);
    SLOT(UILabel, Turn);
    SLOT(UISprite, Sprite);

    void Setup_byId(int id);
    // Without the record, that of the buff is taken.
    void Setup(Shared<BuffData::Information> info, const Shared<Buff>& buff);
    void ResetUI();
    void SetDefaultIcon();
};
