#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(CharacterCardCG)
