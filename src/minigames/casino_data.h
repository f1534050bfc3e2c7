/*
 * Holds the casino games' tables and results as plain records, with nothing computed here.
 * CasinoData groups one row type for each of four games, and CasinoResult is a single type shared
 * by the games, so the fields a game does not use simply keep their defaults, zero for the
 * numbers.
 */
#pragma once
#include "engine/records/record.h"

// What the casino games offer.
struct CasinoData {
    struct Dice {
        RECORD(Dice)
        FIELD(int, pay) = 0;
        FIELD(int, summary) = 0;
    };
    struct Race {
        RECORD(Race)
        FIELD(int, id) = 0;
        FIELD(int, pow) = 0;
        FIELD(int, wis) = 0;
        FIELD(int, sta) = 0;
        FIELD(int, luk) = 0;
        FIELD(float, predictWinRate) = 0;
        FIELD(float, pay) = 0;
    };
    struct Roulette {
        RECORD(Roulette)
        FIELD(int, id_reward) = 0;
        FIELD(int, amount_reward) = 0;
    };
    struct Slot {
        RECORD(Slot)
        FIELD(int, pay) = 0;
        FIELD(int, symbol1) = 0;
        FIELD(int, symbol2) = 0;
        FIELD(int, symbol3) = 0;
    };
};

// How a round ended; each game reads its own part.
struct CasinoResult {
    RECORD(CasinoResult)
    FIELD(int, id) = 0;
    FIELD(int, amount) = 0;
    FIELD(float, normalize) = 0;
    FIELD(List<int>, symbol);
    FIELD(int, dice1) = 0;
    FIELD(int, dice2) = 0;
    FIELD(int, summary) = 0;
    FIELD(int, cardID) = 0;
};
