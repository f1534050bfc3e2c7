#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// What kind of gear something is; hidden while it is none.
class UIEquipType : public Component {
    COMPONENT(UIEquipType, Component)
public:
    SLOT(UISprite, icon);
    SLOT(UILabel, typeName);

    void Setup(int typeId);
};
