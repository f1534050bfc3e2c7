#pragma once
#include "engine/scene/slot.h"

class UILabel;
class UISprite;

// A place in a ranking: medals for the first three, a number for the others.
class RankPlace : public Component {
    COMPONENT(RankPlace, Component)
public:
    SLOT(UISprite, medal);
    SLOT(UILabel, place);

    void Setup(int rank);
};
