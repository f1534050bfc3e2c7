/*
 * Registers the round number and the target mark as components.
 */
#include "battle/screen/round_panel.h"

DEFINE_COMPONENT(RoundPanel)
DEFINE_COMPONENT(TargetToken)
