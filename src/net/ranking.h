/*
 * Rows of rankings, one kind for players and one for knight orders. They hold values as they were
 * read; only GetRewardPointMax works something out, from type and id.
 */
#pragma once
#include "engine/records/record.h"

// A player's row in a ranking.
struct Ranking {
    RECORD(Ranking)
    FIELD(Text, type);
    FIELD(int, id) = 0;
    // The numbers start at 0, so a value that was not sent looks the same as a real 0.
    FIELD(int, point) = 0;
    FIELD(int, highestPoint) = 0;
    FIELD(int, totalPoint) = 0;
    FIELD(int, knightSumPoint) = 0;
    FIELD(int, rank) = 0;
    FIELD(int, lastRank) = 0;
    FIELD(int, highestRank) = 0;
    FIELD(List<int>, levelLog);
    FIELD(Text, team_type);
    FIELD(int, team_id) = 0;
    FIELD(int, highestKill) = 0;
    FIELD(int, highestCombo) = 0;

    int GetRewardPointMax() const;
};

// A knight order's row.
struct RankingKnight {
    // The two rows share no base, so a column meant for both has to be added to each.
    RECORD(RankingKnight)
    FIELD(Text, knightUID);
    FIELD(Text, type);
    FIELD(int, id) = 0;
    FIELD(int, point) = 0;
    FIELD(int, highestPoint) = 0;
    FIELD(int, totalPoint) = 0;
    FIELD(int, rank) = 0;
    FIELD(int, lastRank) = 0;
    FIELD(int, highestRank) = 0;
};
