#pragma once
#include "engine/scene/object.h"

// The illustration page of a card.
class CharacterCardCG : public Component {
    COMPONENT(CharacterCardCG, Component)
};
