/*
 * Registers the component; its one override hands waiting units to command.
 */
#include "battle/plain_battle_ui.h"

DEFINE_COMPONENT(PlainBattleUI)
