/*
 * Draws 100000 race courses from a fixed seed and checks that places, scores and traps agree with
 * the given winner.
 */
#include "minigames/casino/race_course.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/random/subtractive_random.h"

TEST(RaceCourseTest, TheServersWinnerIsAheadOfEverybody) {
    SubtractiveRandom random(7);
    for (int race = 0; race < 100000; race++) {
        const int winner = race % 4;
        const RaceCourse course(4, winner, random);
        std::vector<int> byPlace(4, -1);
        // Turns places counted from 1 into runners by place: {2, 1, 4, 3} becomes {1, 0, 3, 2}.
        for (int r = 0; r < 4; r++) byPlace.at(size_t(course.place[size_t(r)] - 1)) = r;
        ASSERT_EQ(byPlace[0], winner) << race;
        // Whoever is named later has not run further.
        ASSERT_TRUE(std::ranges::is_sorted(byPlace, std::greater(), [&](int r) {
            return RaceCourse::scoreOf(course.traps.at(size_t(r)));
        })) << race;
        ASSERT_FALSE(std::ranges::count(course.traps[size_t(winner)], int(RaceCourse::BACK))) << race;
    }
}
