#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/buff_data.h"

// A buff's icon on a unit's plate.
class BuffObject : public Component {
    COMPONENT(BuffObject, Component)

public:
    SLOT(UILabel, stack);
    SLOT(UISprite, Icon);

    // The buff's own picture, or else the usual one.
    static void showIcon(const BuffData::Information& info, const Ref<UISprite>& icon);
};

// The shield of a unit, with its points.
class UIBattleShield : public Component {
    COMPONENT(UIBattleShield, Component)

public:
    SLOT(UILabel, Label);

    void Open() { object().active(true); }
    void Close() { object().active(false); }
};
