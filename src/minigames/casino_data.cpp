/*
 * Defines the five records that the casino header declares.
 */
#include "minigames/casino_data.h"

DEFINE_RECORD(CasinoData::Dice)
DEFINE_RECORD(CasinoData::Race)
DEFINE_RECORD(CasinoData::Roulette)
DEFINE_RECORD(CasinoData::Slot)
DEFINE_RECORD(CasinoResult)
