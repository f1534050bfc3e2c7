#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// A row about one lasting effect; whoever lists them fills it.
class UIBuffInfo : public Component {
    COMPONENT(UIBuffInfo, Component)
public:
    SLOT(UISprite, BuffIcon);
    SLOT(UILabel, BuffName);
    SLOT(UILabel, BuffInfo);
    SLOT(UILabel, Trun);
    SLOT(UILabel, Stack);
};
