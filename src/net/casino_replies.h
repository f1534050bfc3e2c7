/*
 * Declares replies as records on top of the common response: four carry a list of one casino
 * game's data, one carries results and one a message.
 */
#pragma once
#include "minigames/casino_data.h"
#include "net/api_data.h"

struct APIData::GetCasinoData_dice : APIData::Response {
    RECORD(GetCasinoData_dice, Response)
    FIELD(List<Shared<CasinoData::Dice>>, casinoData);
};

struct APIData::GetCasinoData_race : APIData::Response {
    RECORD(GetCasinoData_race, Response)
    FIELD(List<Shared<CasinoData::Race>>, casinoData);
};

struct APIData::GetCasinoData_roulette : APIData::Response {
    RECORD(GetCasinoData_roulette, Response)
    FIELD(List<Shared<CasinoData::Roulette>>, casinoData);
};

struct APIData::GetCasinoData_slot : APIData::Response {
    RECORD(GetCasinoData_slot, Response)
    FIELD(List<Shared<CasinoData::Slot>>, casinoData);
};

/* The four games share one result type, so the field that is filled tells which game a result
   belongs to. */
struct APIData::GetCasinoResult : APIData::Response {
    RECORD(GetCasinoResult, Response)
    FIELD(Shared<CasinoResult>, roulette);
    FIELD(Shared<CasinoResult>, slot);
    FIELD(Shared<CasinoResult>, dice);
    FIELD(Shared<CasinoResult>, race);
};

struct APIData::GetMiniGame1Data : APIData::Response {
    RECORD(GetMiniGame1Data, Response)
    FIELD(Text, Message);
};
