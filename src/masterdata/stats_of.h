/*
 * Builds a stats object from any row type that has the sixteen stat columns under these names; a
 * row type that lacks one does not compile. Each column passes through a callable, which can scale
 * or round it before it is stored, and the shorter form hands the values on unchanged.
 */
#pragma once
#include "masterdata/ability_status.h"

// The stats of a row that holds them as columns of its own, each passed through value(name, column, isWhole).
template <class Row, class F>
AbilityStatus::ForDouble statsOf(const Row& row, F value) {
    AbilityStatus::ForDouble stats;
    stats.hp = value("hp", row.hp, true);
    stats.mp = value("mp", row.mp, true);
    stats.atk = value("atk", row.atk, true);
    stats.def = value("def", row.def, true);
    stats.agi = value("agi", row.agi, true);
    stats.mag = value("mag", row.mag, true);
    stats.mdef = value("mdef", row.mdef, true);
    // The columns from here on are fractions, so the flag is false: a callable that rounds whole
    // stats can then leave a rate such as 0.05 alone.
    stats.criRate = value("criRate", row.criRate, false);
    stats.criRateReduce = value("criRateReduce", row.criRateReduce, false);
    stats.criDamageRate = value("criDamageRate", row.criDamageRate, false);
    stats.criDamageRateReduce = value("criDamageRateReduce", row.criDamageRateReduce, false);
    stats.skillPowerRate = value("skillPowerRate", row.skillPowerRate, false);
    stats.skillPowerRateReduce = value("skillPowerRateReduce", row.skillPowerRateReduce, false);
    stats.damageReduceRate = value("damageReduceRate", row.damageReduceRate, false);
    stats.damageReduceRateReduce = value("damageReduceRateReduce", row.damageReduceRateReduce, false);
    stats.penetrationReduce = value("penetrationReduce", row.penetrationReduce, false);
    return stats;
}

template <class Row>
AbilityStatus::ForDouble statsOf(const Row& row) {
    return statsOf(row, [](const char*, double value, bool) { return value; });
}
