/*
 * Registers BattleResult; only experience_player and experience_card count in HasAnyExp.
 */
#include "net/battle_result.h"

DEFINE_RECORD(BattleResult)

bool BattleResult::HasAnyExp() const {
    int sum = 0;
    for (const int gained : experience_card) sum += gained;
    return experience_player > 0 || sum > 0;
}
