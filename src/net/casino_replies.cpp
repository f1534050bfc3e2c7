/*
 * Defines the records of the casino and minigame replies declared in the header.
 */
#include "net/casino_replies.h"

DEFINE_RECORD(APIData::GetCasinoData_dice)
DEFINE_RECORD(APIData::GetCasinoData_race)
DEFINE_RECORD(APIData::GetCasinoData_roulette)
DEFINE_RECORD(APIData::GetCasinoData_slot)
DEFINE_RECORD(APIData::GetCasinoResult)
DEFINE_RECORD(APIData::GetMiniGame1Data)
