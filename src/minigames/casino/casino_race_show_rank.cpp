/*
 * Shows a runner's card, rank and chips on a plate.
 */
#include "minigames/casino/casino_race_show_rank.h"

#include "engine/text/format.h"

DEFINE_COMPONENT(CasinoRaceShowRank)

void CasinoRaceShowRank::Setup(const CardData::Row& info, int chips) {
    card->Setup_small(info);
    card->Setup_btChar_skeleton(info);
    Bet->active(chips > 0);
    betCount->text(format("×{0}", chips));
}

void CasinoRaceShowRank::SetRank(int rank) {
    // Ranks start at 1, the medal sprites at 0: the first gets "rank_0".
    medal->spriteName(format("rank_{0}", rank - 1));
    number->text(rank);
}
